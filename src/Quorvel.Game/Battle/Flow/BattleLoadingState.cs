using System.Collections;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Loads everything that the battle needs in parallel.</summary>
sealed class BattleLoadingState(
    IAssetLoader assetLoader,
    IBalancingDataProvider balancingDataProvider,
    IGameDefinitionDataProvider gameDefinitionDataProvider,
    IBattleAssetsProvider battleAssetsProvider,
    IMatchService matchService,
    BattleInitModel battleInitModel,
    IVisualizationPositionProvider positionProvider,
    BattleSimulationModel battleModel,
    IBattleSimulationDataProvider battleSimulationDataProvider) : ALoadingStateChartState
{
    const string DropDust = "VFX_DropDust";

    static readonly LocalLogger logger = new(LoggerGame.Game_Battle);

    protected override IEnumerator Load()
    {
        // Read first, as loading must fail if either is missing.
        logger.Info($"BatteLoading: Config? {battleInitModel.HasConfig()}, Context: {battleInitModel.IsMatchContextCreated}");
        var config = battleInitModel.GetConfig();
        var context = matchService.GetContext();
        battleModel.SetupWaves(context.Waves);
        var labels = battleAssetsProvider.GetLabelsForContext(context);
        yield return CoroutineHelper.RunInParallel(coroutineService,
        [
            assetLoader.LoadAssetReference<SceneObject>(config.BattlefieldOwn!),
            assetLoader.LoadAssetReference<SceneObject>(config.BattlefieldOther!),
            assetLoader.LoadAssetsByLabels<SceneObject>(labels),
            assetLoader.LoadAssetsByLabels<TextAsset>(labels),
            LoadBackgrounds(context),
            assetLoader.LoadAsset<SceneObject>(DropDust),
            LoadBalancing(),
        ]);

        PrepareGraphs(labels);

        // Not in the parallel routines, whose failure doesn't stop the loading: a battle can do without a picture, but not without its boards.
        var own = assetLoader.GetAssetInstance<BoardPositions>(config.BattlefieldOwn!)!;
        var other = assetLoader.GetAssetInstance<BoardPositions>(config.BattlefieldOther!)!;
        positionProvider.Initialize(own, other);
        yield return null;
    }

    /// <summary>Parses the behaviour graphs in advance. On first use it would delay the battle, by a whole frame for a boss.</summary>
    void PrepareGraphs(List<string> labels)
    {
        foreach (var key in labels.SelectMany(assetLoader.GetAssetKeysForLabel))
        {
            if (key.EndsWith(BattleAssetsProvider.GraphSuffix, StringComparison.Ordinal))
                battleSimulationDataProvider.GetBehaviors(key[..^BattleAssetsProvider.GraphSuffix.Length]);
        }
    }

    IEnumerator LoadBackgrounds(MatchContext context)
    {
        logger.Verbose($"Load Background Asset - PvE? {context.IsPvEBattle}");
        if (context.IsPvEBattle)
            yield break;

        yield return assetLoader.LoadAsset<Sprite>(battleAssetsProvider.GetBackgroundAssetIdOwn());
        yield return assetLoader.LoadAsset<Sprite>(battleAssetsProvider.GetBackgroundAssetIdEnemy());
    }

    IEnumerator LoadBalancing()
    {
        balancingDataProvider.Init(gameDefinitionDataProvider, battleSimulationDataProvider);
        yield return null;
    }
}
