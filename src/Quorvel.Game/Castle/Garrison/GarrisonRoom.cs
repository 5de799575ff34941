using Quorvel.Castle;
using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Garrison;

/// <summary>Lays a plate for each guard.</summary>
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

    /// <summary>What there is to do here, the piles do.</summary>
    public override bool OnRoomInteraction(bool isLocked) => true;
}
