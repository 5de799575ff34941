using System.Numerics;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>A slot of the board, which holds one unit.</summary>
public sealed class UnitPositionSlot : UiBehaviour
{
    [Authored] SlotBuffView? slotBuffView;

    /// <summary>Shows that a unit can be placed here.</summary>
    [Authored] SceneObject? spawnSelectionIndicator;
    [Authored] ClipPlayer? indicatorAnimation;
    [Authored] Clip? highlightAnimationShow;
    [Authored] Clip? highlightAnimationHide;

    /// <summary>Applies to units created on this slot; some buffs have to be bought first.</summary>
    [Authored] public UnitSlotBuff? SlotBuff { get; private set; }

    public UnitPosition? Position { get; private set; }

    bool isHighlighted;

    public void Init(UnitPosition position)
    {
        Position = position;
        slotBuffView?.Init(SlotBuff, position);
    }

    /// <summary>Includes the border.</summary>
    public bool Contains(Vector3 worldPosition)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        Rect.GetWorldCorners(corners);
        var (lowerLeft, upperRight) = (corners[0], corners[2]);
        return worldPosition.X >= lowerLeft.X && worldPosition.X <= upperRight.X
            && worldPosition.Y >= lowerLeft.Y && worldPosition.Y <= upperRight.Y;
    }

    public void ToggleHighlight(bool show)
    {
        // The animation would make a slot flash up that isn't highlighted.
        if (!show && !isHighlighted)
            return;
        isHighlighted = show;
        if (show)
            spawnSelectionIndicator?.SetActive(true);
        Play(show ? highlightAnimationShow : highlightAnimationHide);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        isHighlighted = false;
        spawnSelectionIndicator?.SetActive(false);
    }

    void Play(Clip? clip)
    {
        if (clip is not null)
            indicatorAnimation?.Play(clip.Name);
    }
}
