using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>When its view opens, the parts of its object swell up one shortly after the other.</summary>
public sealed class AppearInTurn : SubPresenter
{
    [Authored] float secondsBetween = 0.04f;
    [Authored] float seconds = 0.16f;
    [Authored] float startScale = 0.8f;

    protected internal override void OnOpening()
    {
        int place = 0;
        foreach (var part in Transform.Children)
        {
            if (!part.Owner.ActiveSelf)
                continue;
            Tween.Kill(part, complete: true);
            part.TweenScale(1, seconds).From(new Vector3(startScale)).Ease(EaseKind.OutBack).Delay(secondsBetween * place++).Unscaled();
        }
    }
}
