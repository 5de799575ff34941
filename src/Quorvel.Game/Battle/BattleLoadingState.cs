using System.Collections;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.BattleView;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Brings everything that the battle needs, all at the same time: the start waits only for the slowest.</summary>
sealed class BattleLoadingState(
    IAssetLoader assetLoader,
    ICoroutineService coroutineService,
    IBalancingDataProvider balancingDataProvider,
    IGameDefinitionDataProvider gameDefinitionDataProvider,
    IBattleAssetsProvider battleAssetsProvider,
    IMatchService matchService,
    BattleInitModel battleInitModel,
    IVisualizationPositionProvider positionProvider,
    BattleSimulationModel battleModel,
    IBattleSimulationDataProvider battleSimulationDataProvider) : AActivityStateChartState
{
    const string DropDust = "VFX_DropDust";

    protected override void OnDoActivity() => coroutineService.StartCoroutine(Load());

    IEnumerator Load()
    {
        var config = battleInitModel.GetConfig();
        var context = matchService.GetContext();
        battleModel.SetupWaves(context.Waves);
        yield return CoroutineHelper.RunInParallel(coroutineService,
        [
            LoadBattlefields(config),
            LoadLabels(battleAssetsProvider.GetLabelsForContext(context)),
            LoadBackgrounds(context),
            assetLoader.LoadAsset<SceneObject>(DropDust),
            LoadBalancing(),
        ]);
        yield return null;

        battleInitModel.SetBattleLoading(false);
        Complete();
    }

    IEnumerator LoadBattlefields(MatchConfig config)
    {
        yield return CoroutineHelper.RunInParallel(coroutineService,
        [
            assetLoader.LoadAssetReference<SceneObject>(config.BattlefieldOwn!),
            assetLoader.LoadAssetReference<SceneObject>(config.BattlefieldOther!),
        ]);
        var own = assetLoader.GetAssetInstance<BoardPositions>(config.BattlefieldOwn!)!;
        var other = assetLoader.GetAssetInstance<BoardPositions>(config.BattlefieldOther!)!;
        positionProvider.Initialize(own, other);
    }

    IEnumerator LoadLabels(List<string> labels)
    {
        yield return CoroutineHelper.RunInParallel(coroutineService,
        [
            assetLoader.LoadAssetsByLabels<SceneObject>(labels),
            assetLoader.LoadAssetsByLabels<TextAsset>(labels),
        ]);
    }

    IEnumerator LoadBackgrounds(MatchContext context)
    {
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
