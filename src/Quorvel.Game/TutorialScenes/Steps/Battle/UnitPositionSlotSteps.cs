using Quorvel.Battle;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

[AuthoredType]
sealed class UnitPositionSlotData
{
    [Authored] public TutorialObjectKey SlotKey { get; private set; }
    [Authored] public bool Locked { get; private set; }
}

sealed class SetUnitPositionSlotAvailabilityStep : DirectTutorialStep
{
    [Authored] readonly List<UnitPositionSlotData> unitPositionSlotData = [];
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;
    [Inject] readonly IVisualizationPositionProvider positionProvider = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;

    public override void Execute()
    {
        foreach (var entry in unitPositionSlotData)
            if (registry.GetUiElement(entry.SlotKey)?.Get<UnitPositionSlot>() is { } slot)
                positionProvider.SetUnitSlotLockedByTutorial(playerProvider.GetOwnPlayerId(), slot, entry.Locked);
    }
}

sealed class SetUnitPositionSlotHighlightStep : DirectTutorialStep
{
    [Authored] readonly TutorialObjectKey slotKey;
    [Authored] readonly bool highlight;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;

    public override void Execute() => registry.GetUiElement(slotKey)?.Get<UnitPositionSlot>()?.ToggleHighlight(highlight);
}
