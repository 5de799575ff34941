using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>The background of one half of the battle.</summary>
public sealed class BattleBackgroundPresenter : Component
{
    static readonly LocalLogger logger = new(LoggerGame.Game_Battle);

    [Authored] bool isOwn;
    [Authored(From = Search.Self)] SpriteRenderer background = null!;
    [Inject] readonly IBattleAssetsProvider battleAssetProvider = null!;
    [Inject] readonly IAssetLoader assetLoader = null!;
    [Inject] readonly IMessageHubService messageHubService = null!;

    protected override void OnStart()
    {
        logger.Verbose("BattleBackgroundPresenter: Start --> Now subscribing to BattleStateEntered");
        messageHubService.Subscribe<GameStateMessages.BattleStateEnteredMessage>(OnBattleStateEntered, this);
    }

    protected override void OnDestroyed() => messageHubService?.UnsubscribeAll(this);

    void OnBattleStateEntered(GameStateMessages.BattleStateEnteredMessage message)
    {
        var id = isOwn ? battleAssetProvider.GetBackgroundAssetIdOwn() : battleAssetProvider.GetBackgroundAssetIdEnemy();
        logger.Verbose($"BattleBackgroundPresenter: BattleStateEntered --> Trying to load background '{id}'.");

        // Battles against monsters keep the scene's own background.
        if (assetLoader.IsAssetLoaded(id))
            background.Sprite = assetLoader.GetAsset<Sprite>(id);
    }
}
