using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.ItemAnimation;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>The battle itself, from its first frame to the moment when the player leaves it.</summary>
sealed class BattleDefaultState(
    IAssetLoader assetLoader,
    IBattleAssetsProvider battleAssetsProvider,
    IMailBoxService mailBoxService,
    BattleInitService battleInitService) : AStateChartState
{
    MatchConfig config = null!;
    bool memoryReductionRequested;

    protected override void OnEntry()
    {
        config = battleInitService.MatchConfig;
        messageHubService.Publish(new GameStateMessages.BattleStateEnteredMessage());

        // Postponed until the battle ends, to avoid a pause in the middle of it.
        messageHubService.Subscribe<ApplicationMessages.MemoryReductionRequestedMessage>(_ => memoryReductionRequested = true, this);
    }

    protected override void OnExit()
    {
        assetLoader.UnpoolAndTryToUnload(battleAssetsProvider.GetAllBattleAssetLabels());
        assetLoader.ReleaseAsset(battleAssetsProvider.GetBackgroundAssetIdOwn());
        assetLoader.ReleaseAsset(battleAssetsProvider.GetBackgroundAssetIdEnemy());

        AssetRef[] battlefields = [config.BattlefieldOwn!, config.BattlefieldOther!];
        Array.ForEach(battlefields, assetLoader.ReleaseAsset);
        Array.ForEach(battlefields, assetLoader.ForceReleaseAllAssetInstances);
        Array.ForEach(battlefields, assetLoader.ForceUnloadAsset);
        if (config.LoaderHandle is not null)
            assetLoader.ReleaseAsset(config.LoaderHandle);

        if (memoryReductionRequested)
            mailBoxService.AddMail(new MemoryReductionRequestedMail());
        memoryReductionRequested = false;

        battleInitService.ExitBattle();
        messageHubService.UnsubscribeAll(this);
    }
}
