using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Scales up its children one after the other when the view opens.</summary>
public sealed class AppearInTurn : SubPresenter
{
    [Authored] float secondsBetween = 0.04f;
    [Authored] float seconds = 0.16f;
    [Authored] float startScale = 0.8f;

    protected internal override void OnOpening() => Play(Transform, secondsBetween, seconds, startScale);

    /// <summary>For rows that a view has just filled.</summary>
    public static void Play(Transform parent, float secondsBetween = 0.03f, float seconds = 0.16f, float startScale = 0.8f)
    {
        int place = 0;
        foreach (var part in parent.Children)
        {
            if (!part.Owner.ActiveSelf)
                continue;
            Tween.Kill(part, complete: true);

            // Set now: a part that waits for its turn at full size would visibly jump to the start scale.
            part.LocalScale = new(startScale);
            part.TweenScale(1, seconds).Ease(EaseKind.OutBack).Delay(secondsBetween * place++).Unscaled();
        }
    }
}
