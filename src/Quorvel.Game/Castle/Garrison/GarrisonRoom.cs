using Quorvel.Castle;
using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Garrison;

/// <summary>Shows a plate for each garrison unit.</summary>
sealed class GarrisonRoom : RoomImplementation
{
    [Authored] List<GarrisonSlotView> tables = [];

    [Inject] readonly IGarrisonDataProvider garrison = null!;
    [Inject] readonly IMessageHubService messageHub = null!;

    protected override void OnEnabled()
    {
        messageHub.Subscribe<CastleMessages.NewUnitAdded>(_ => UpdateTables(), this);
        UpdateTables();
    }

    protected override void OnDisabled() => messageHub.UnsubscribeAll(this);

    void UpdateTables()
    {
        int guards = garrison.GetActiveGarrisonUnits().Count;
        for (int i = 0; i < tables.Count; i++)
            tables[i].SetPlateEnabled(i < guards);
    }

    /// <summary>Only consumes the tap: the piles have their own buttons.</summary>
    public override bool OnRoomInteraction(bool isLocked) => true;
}
