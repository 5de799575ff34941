using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;

namespace Quorvel.Units;

/// <summary>The card of a hero that the player doesn't have yet, with the reason.</summary>
public sealed class UnitLockedView : Component
{
    [Authored] UnitCardView unitCardView = null!;
    [Authored] Text reasonText = null!;
    [Authored] SceneObject? lockIcon;

    public void SetData(UnitDefinition unit, TrainingRoomUnitView.UnitState state)
    {
        unitCardView.SetUnitDefinition(unit);
        reasonText.Content = GetLockedReasonText(state);
        lockIcon?.SetActive(state == TrainingRoomUnitView.UnitState.Locked);
    }

    public static string GetLockedReasonText(TrainingRoomUnitView.UnitState state) => state switch
    {
        TrainingRoomUnitView.UnitState.Locked => Loca.GetText(LocaKeys.Features.TrainingRoom.UnitLockedReason.NotUnlocked),
        TrainingRoomUnitView.UnitState.NotFound => Loca.GetText(LocaKeys.Features.TrainingRoom.UnitLockedReason.NotFound),
        _ => "Unknown reason",
    };
}
