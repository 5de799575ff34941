using System.Collections;
using Quorvel.Application;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Offline;
using Quorvel.Simulation;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.Debug;

/// <summary>The battles offered by the debug panel.</summary>
public sealed class TestPveLevels : ConfigAsset
{
    [Authored] public List<AssetRef<MatchConfig>> MatchConfigs { get; private set; } = [];
}

[DebugCategory("PvE Cheats")]
public sealed class DebugPvECampaignCheatOptions : DebugCustomOptions<DebugPvECampaignCheatOptions>
{
    const string MatchConfigSuffix = "MatchConfig";

    /// <summary>In seconds. If a reward fails, the remaining ones are never claimed.</summary>
    const float LongestWaitForClaims = 5;

    static readonly LocalLogger logger = new(DebugLoggerTags.Debug_Panel);

    static bool AreAllEncountersAvailable => CheatStates.AllMapEncountersAvailable;

    [DebugEntry("End Level (including)", 4, Min = 0)]
    public int EndLevel { get; set; } = 1;

    [DebugEntry("All Map Encounters are available", 0, Lamp = nameof(AreAllEncountersAvailable))]
    public void AllMapEncountersAvailable() => CheatStates.AllMapEncountersAvailable = true;

    [DebugEntry("Start PvE Level", 1)]
    public void StartPveLevel()
    {
        var levels = (Packaged.Load<TestPveLevels>("PveTestLevels") ?? throw new InvalidDataException("PveTestLevels is missing.")).MatchConfigs
            .ToDictionary(config => Path.GetFileName(config.Address).Replace(MatchConfigSuffix, ""));
        OfferOnce("Level Selection", levels.Keys, name => levels[name].Load().Completed += config =>
        {
            DebugPanel.Instance.Hide();
            Get<BattleInitService>().EnterBattle(config.Result!);
        });
    }

    [DebugEntry("Finish PvE campaign (unlock PvP)", 2)]
    public void FinishPvECampaign()
    {
        EndLevel = Steps.Count - 1;
        FinishPvELevels();
    }

    /// <summary>Has the same result as winning all battles up to <see cref="EndLevel"/>.</summary>
    [DebugEntry("Finish levels", 3)]
    public void FinishPvELevels()
    {
        EndLevel = Math.Min(EndLevel, Steps.Count - 1);
        PredictResourceChanges(EndLevel);
        ClaimUpTo(EndLevel);
        Get<ICoroutineService>().StartCoroutine(ReOpenMap(Steps[EndLevel].RequiredResourceAmount));
    }

    static IPveLadderDataProvider Ladder => Get<IPveLadderDataProvider>();
    static List<LadderStep> Steps => Ladder.GetLadderSteps();
    static int ClaimedIndex => Ladder.GetLadderProgress().LastClaimedStep?.LadderIndex ?? -1;
    static long ClaimedAmount => Ladder.GetLadderProgress().LastClaimedStep?.RequiredResourceAmount ?? 0;

    static void PredictResourceChanges(int target)
    {
        for (int i = 0; i <= target; i++)
        {
            if (Steps[i].RequiredResourceAmount <= ClaimedAmount)
                continue;
            GainResource(ResourceIds.PveTokens, (int)Ladder.GetTokensPerWin(), tell: false);
            Get<IRewardService>().GainRewards(Steps[i].Rewards, Steps[i], flyingResources: null);
        }
    }

    static void ClaimUpTo(int target)
    {
        if (ClaimedIndex >= target)
        {
            logger.Warning($"LastClaimedStep {ClaimedIndex} is ahead of target {target}");
            return;
        }
        logger.Log($"Last Claimed Step: {ClaimedIndex}");
        for (int i = 0; i <= target; i++)
        {
            if (Steps[i].RequiredResourceAmount <= ClaimedAmount)
                continue;
            Get<IPveLadderService>().ClaimReward(default);
            logger.Log($"Last Claimed Step: {ClaimedIndex}");
        }
    }

    static IEnumerator ReOpenMap(long wanted)
    {
        Get<IUiService>().OpenUi(UiViews.Catalogue.GameLoadingScreen, UiLayers.Loading);
        Get<IUiService>().CloseUi(UiViews.Catalogue.PveMap);
        for (double end = Time.UnscaledNow + LongestWaitForClaims; ClaimedAmount < wanted && Time.UnscaledNow < end;)
            yield return null;
        if (Get<ITutorialDataProvider>().IsTutorialRunning())
        {
            Get<ITutorialService>().StopTutorial(forceCloseAllRelevantPanels: true);
            Publish(new BattleMessages.PauseBattleMessage(IsPaused: false));
        }
        Get<IOfflineProgress>().SaveOfflineProgress().Forget();
        DebugAccountSessionOptions.Instance.Relogin();
    }
}
