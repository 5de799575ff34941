using Quorvel.Castle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Rewards;
using Quorvel.Ui;

namespace Quorvel.Debug;

public sealed class DebugGameOptions : DebugCustomOptions<DebugGameOptions>
{
    const string Rewards = "Debug - Rewards";

    /// <summary>The expected results of the random functions, on every machine and in every version: battles and rewards depend on them.</summary>
    static readonly (ulong Seed, ulong Long, long UpTo1000, long From10000To20000, int From5To67, double Double)[] expectedValues =
    [
        (0x7efe6012235d4546, 0x798588a8c7c7eb1e, 949, 19493, 63, 0.9986938765567928),
        (0x8d405092fd0add1e, 0x26791b328f2bdc76, 300, 13005, 23, 0.9875701951288179),
        (0x2fae5f389d6ff977, 0x486df3832c00e293, 565, 15658, 40, 0.03353265854669185),
        (0xd7522da7e743381e, 0xe9beedd7a48e9f78, 173, 11738, 15, 0.21293914871279873),
        (0x15bac378274fc595, 0x2200dc32e23b1e16, 265, 12656, 21, 0.8195082766833474),
        (0x072b7f82a74e5119, 0xa3f31ab9e3f82062, 719, 17191, 49, 0.9916252888140851),
        (0x8ef00dad0c7b54c7, 0x18f7ff65b195880b, 195, 11950, 17, 0.47084559178290497),
        (0x7dbc1d9f9bfe734e, 0x3ebaf7be689c9b0e, 490, 14900, 35, 0.7534240290347667),
        (0xf3b9ad37a294511f, 0x898a00f536935f0e, 925, 19254, 62, 0.6343333759955214),
        (0xdc8116ba8dd38dfa, 0xd79f43867b5c83db, 315, 13154, 24, 0.819097348862828),
    ];

    /// <summary>-1 for all available ones.</summary>
    [DebugEntry("Reward Amount", Category = Rewards, Min = -1, Max = 10)]
    public int RewardAmount { get; set; } = -1;

    int waypointIdx;

    [DebugEntry("Next castle waypoint", Category = "Debug - Castle")]
    public void NextCastleWaypoint()
    {
        if (!AppContext.TryResolve<CastleCamera>(out var castle) || !castle.EngineCamera.Enabled)
            throw new NotNowException("Open the castle first.");
        castle.SetPosition(waypointIdx, animated: true);
        waypointIdx = (waypointIdx + 1) % castle.Positions.Count;
    }

    [DebugEntry("Log pseudo random validation", Category = "Debug - Random")]
    public void LogPseudoRandomValidation()
    {
        try
        {
            ValidatePseudoRandomNumberGeneration();
            Diagnostics.Log(@"Pseudo random number generation works as expected \o/");
        }
        catch (InvalidOperationException e)
        {
            Diagnostics.Error($"Pseudo random number generation produced unexpected values: {e}");
        }
    }

    [DebugEntry("Simulate Default Reward Screen", Category = Rewards)]
    public void ShowDefaultRewardScreen() => ShowRewardScreen(RewardChestAnimation.None);

    [DebugEntry("Simulate Chest Reward Screen", Category = Rewards)]
    public void ShowChestRewardScreen() => ShowRewardScreen(RewardChestAnimation.DefaultChest);

    void ShowRewardScreen(RewardChestAnimation chest)
    {
        IReward[] examples = [Example(ResourceIds.Gold, 10), Example(ResourceIds.Premium, 40)];
        Get<IUiService>().OpenUi(UiViews.Catalogue.RewardPanel, UiLayers.Rewards,
            new RewardPanelUiData(RewardAmount < 0 ? examples : [.. examples.Take(RewardAmount)], chest));

        static ResourceReward Example(string id, long amount) =>
            new(Get<IGameDefinitionDataProvider>().Get<ResourceDefinition>(id), amount, new RewardBaseData(id, null, null));
    }

    internal static void ValidatePseudoRandomNumberGeneration()
    {
        foreach (var expected in expectedValues)
        {
            long seed = (long)expected.Seed;
            ValidateExpectedRandomValue((long)expected.Long, PseudoRandom.GetLong(seed));
            ValidateExpectedRandomValue(expected.UpTo1000, PseudoRandom.GetLongInRange(seed, 0, 1000));
            ValidateExpectedRandomValue(expected.From10000To20000, PseudoRandom.GetLongInRange(seed, 10000, 20000));
            ValidateExpectedRandomValue(expected.From5To67, PseudoRandom.GetIntInRange(seed, 5, 67));
            ValidateExpectedRandomDoubleValue(expected.Double, PseudoRandom.GetDouble(seed));
            foreach (int other in (int[])[0, 12345, -1000])
                ValidateExpectedRandomValue(seed ^ other, PseudoRandom.MergeSeeds(seed, other).Seed);
        }

        static void ValidateExpectedRandomValue(long expected, long actual)
        {
            if (actual != expected)
                throw new InvalidOperationException($"Unexpected random value {actual}. Should be {expected}");
        }

        static void ValidateExpectedRandomDoubleValue(double expected, double actual)
        {
            if (actual != expected)
                throw new InvalidOperationException($"Unexpected random double value {actual}. Should be {expected}");
        }
    }
}
