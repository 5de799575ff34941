using System.Numerics;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Spells;

/// <summary>A bottle that flies into its slot. It is a separate object above the cards, because they would cover one that belongs to the slot.</summary>
public sealed class SpellFlight : UiBehaviour
{
    const float Seconds = 0.3f;

    /// <summary>The arc's height above the straight line, large enough for the bottle to enter the slot from above.</summary>
    const float BowHeight = 200;

    [Authored] Image bottle = null!;

    public void Fly(Sprite? picture, RectTransform from, RectTransform to, Action onLanded)
    {
        Tween.Kill(this, complete: true);
        var (start, end) = (GetPlace(from), GetPlace(to));
        (bottle.Sprite, bottle.Enabled) = (picture, true);
        Move(0);
        Tween.Value(0f, 1f, Seconds, Move).Ease(EaseKind.Linear).On(this).OnComplete(() =>
        {
            bottle.Enabled = false;
            onLanded();
        });

        void Move(float share) =>
            Rect.LocalPosition = Vector3.Lerp(start, end, share) + new Vector3(0, 4 * BowHeight * share * (1 - share), 0);
    }

    protected override void OnEnabled() => bottle.Enabled = false;
    protected override void OnDisabled() => Tween.Kill(this);

    Vector3 GetPlace(RectTransform other)
    {
        Rect.Position = other.TransformPoint(new(other.Rect.Center, 0));
        return Rect.LocalPosition;
    }
}
