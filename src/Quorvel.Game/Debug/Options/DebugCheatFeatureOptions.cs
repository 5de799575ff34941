using Quorvel.Data;
using Quorvel.Rooms;
using Quorvel.UnlockableFeatures;

namespace Quorvel.Debug;

[DebugCategory("Castle")]
public sealed class DebugCheatFeatureOptions : DebugCustomOptions<DebugCheatFeatureOptions>
{
    const string Room = "Room";

    protected internal override IEnumerable<DebugEntry> Series =>
        from feature in (UnlockableFeatureConstant[])[UnlockableFeatureConstant.Alliance, UnlockableFeatureConstant.Quests]
        select new DebugCustomEntryDefinition(feature.ToString(), "Progress Cheat - Feature", 0, () => CheatFeature(feature));

    [DebugEntry("Set castle stage 0", 1)]
    public void SetCastleStage0() => Get<IPlayerService>().ChangeKitchenStage("KitchenStage0");

    [DebugEntry("Set castle stage 1", 2)]
    public void SetCastleStage1() => Get<IPlayerService>().ChangeKitchenStage("KitchenStage1");

    [DebugEntry("Set castle stage 2", 3)]
    public void SetCastleStage2() => Get<IPlayerService>().ChangeKitchenStage("KitchenStage2");

    [DebugEntry("Upgrade Training Room", 1, Category = Room)]
    public void UpgradeTrainingRoom() => Upgrade("room_trainingRoom");

    [DebugEntry("Upgrade Garrison", 2, Category = Room)]
    public void UpgradeGarrison() => Upgrade("room_garrison");

    [DebugEntry("Upgrade Crafting", 3, Category = Room)]
    public void UpgradeCraftingRoom() => Upgrade("room_crafting");

    static void CheatFeature(UnlockableFeatureConstant feature)
    {
        Get<IUnlockableFeatureService>().UnlockFeature(feature);
        TellServer("unlock-feature", ("feature", feature.ToString()));
    }

    static void Upgrade(string roomId)
    {
        if (!Get<IRoomsDataProvider>().IsRoomUnlocked(roomId))
            throw new NotNowException("the player does not have this room yet");
        var rooms = Get<IRoomsService>();
        rooms.UpgradeRoom(rooms.GetRoom(roomId));
    }
}
