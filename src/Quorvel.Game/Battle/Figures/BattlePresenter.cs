using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Battle;

/// <summary>Updates the views of all entities once per frame, after the simulation has advanced.</summary>
[UpdateOrder(UpdateOrder)]
public sealed class BattlePresenter : Component
{
    internal const int UpdateOrder = 100;

    /// <summary>In update order: projectiles come last, as they look up the views of their source and target.</summary>
    [Authored] List<EntityPresenter> presenters = [];
    [Inject] readonly IMessageHubService messageHubService = null!;

    /// <summary>The game is leaving the battle: its views are destroyed, and its scene soon will be.</summary>
    bool exiting;

    /// <summary>The last frame shows the monster that got into the larder, and stays until the result covers it.</summary>
    bool matchOver, isLastPictureShown;

    protected override void OnEnabled()
    {
        BeginPictures();
        messageHubService.Subscribe<GameStateMessages.ChangeStateMessage>(OnChangeState, this);
        messageHubService.Subscribe<BattleMessages.MatchEndedMessage>(_ => matchOver = true, this);
        messageHubService.Subscribe<BattleMessages.MatchStartedMessage>(_ => BeginPictures(), this);
        messageHubService.Subscribe<BattleMessages.RestartBattleMessage>(OnRestartBattle, this);
        messageHubService.Subscribe<ApplicationMessages.OnReload>(_ => exiting = true, this);
    }

    protected override void OnDisabled() => messageHubService.UnsubscribeAll(this);

    protected override void OnUpdate(float dt)
    {
        if (exiting || isLastPictureShown)
            return;
        isLastPictureShown = matchOver;
        foreach (var presenter in presenters)
            presenter.UpdateEntities();
    }

    void OnChangeState(GameStateMessages.ChangeStateMessage message)
    {
        if (GameStateEvents.GetContextForEvent(message.StateEvent) is null)
            return;
        exiting = true;
        DestroyAllViews();
    }

    void OnRestartBattle(BattleMessages.RestartBattleMessage message)
    {
        DestroyAllViews();
        BeginPictures();
    }

    void BeginPictures() => matchOver = isLastPictureShown = false;

    void DestroyAllViews()
    {
        foreach (var presenter in presenters)
            presenter.DestroyAllViews();
    }
}
