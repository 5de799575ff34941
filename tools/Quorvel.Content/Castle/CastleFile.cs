using Quorvel.Records;

namespace Quorvel.Content;

sealed class CastleFile
{
    public const string File = "castle.yaml";

    public required Dictionary<string, Room> Rooms { get; init; }

    /// <summary>The trophies at which the kitchen reaches each stage.</summary>
    public required Dictionary<string, long> KitchenStages { get; init; }

    public required Dictionary<string, VideoReward> VideoRewards { get; init; }

    public void Pack(ContentPack pack)
    {
        foreach (var (id, room) in new Described<Room>(pack.Faults, File, pack.Ids.Rooms, Rooms).Entries)
            pack.Add(
                new RoomDefinitionDto { Id = id, Levels = [new RoomLevelDto { Level = 1, RequiredTrophyAmount = (int)room.Trophies }] });

        var restored = pack.Content.GetConstant("tutorial", "restoreKitchenTrophies");
        foreach (var (id, trophies) in new Described<long>(pack.Faults, File, pack.Ids.KitchenStages, KitchenStages).Entries)
        {
            pack.At(File, id).Expect(
                id != "KitchenStage1" || trophies <= restored, $"must be reached at {restored} trophies at the latest, because the story mentions it then.");
            pack.Add(new KitchenStageDefinitionDto { Id = id, TrophiesUnlock = trophies });
        }

        foreach (var placement in new[] { "BattleWin", "BattleLose" })
            pack.At(File, "videoRewards").Expect(
                VideoRewards.Values.Any(video => video.Placement == placement), $"needs a video reward for the placement {placement}.");
        foreach (var (id, video) in VideoRewards)
        {
            pack.At(File, id).Expect(pack.Ids.Chests.Contains(video.Reward), "must give a chest, because its screen shows one.");
            pack.Add(new VideoRewardDefinitionDto
            {
                DefinitionId = id,
                Placement = video.Placement,
                MaxPerDay = video.PerDay,
                Rewards = pack.Rewards.Read(video.Reward, id, pack.At(File, id)),
            });
        }
    }
}

sealed class Room
{
    public required long Trophies { get; init; }
}

sealed class VideoReward
{
    public required string Placement { get; init; }
    public required int PerDay { get; init; }
    public required string Reward { get; init; }
}
