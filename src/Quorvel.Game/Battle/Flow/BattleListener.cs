using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Quests;
using Quorvel.Rewards;
using Quorvel.Simulation;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>Hands everybody's commands to the battle, and settles what the battle was worth when it is over.</summary>
public sealed class BattleListener(
    IMessageHubService messageHubService,
    SimulationController simulationController,
    IBattlePersistenceService battlePersistenceService,
    IPlayerProvider playerProvider,
    IPveLadderDataProvider pveLadderDataProvider,
    IUiService uiService,
    ITutorialDataProvider tutorialDataProvider,
    BattleInitModel battleInitModel,
    IMatchService matchService) : IInitializable, IDisposable
{
    /// <summary>The last pest slips into the larder, the heart falls, and the winner's heroes cheer: then the result may cover them.</summary>
    const float SecondsToWatchTheEnd = 1.1f;

    public void Initialize()
    {
        Forward<BattleMessages.SpawnUnitMessage>(
            m => new SpawnUnitAction(m.PlayerId, m.ExecutionTick, m.UnitDefinitionId, m.Position, m.UnitIndex));
        Forward<BattleMessages.InstantMergeUnitMessage>(
            m => new InstantMergeUnitAction(m.PlayerId, m.ExecutionTick, m.UnitDefinitionId, m.UnitIndex, m.EndUnitId, m.Position));
        Forward<BattleMessages.MergeUnitsMessage>(
            m => new MergeUnitsAction(m.PlayerId, m.ExecutionTick, m.StartUnitId, m.StartPosition, m.EndUnitId, m.EndPosition));
        Forward<BattleMessages.SellUnitMessage>(m => new SellUnitAction(m.PlayerId, m.SellUnitId, m.ExecutionTick));
        Forward<BattleMessages.ManaPowerUpMessage>(m => new ManaPowerUpAction(m.PlayerId, m.ExecutionTick, m.UnitDefinitionId));
        Forward<BattleMessages.UseHeroAbilityMessage>(m => new Simulation.UseHeroAbilityAction(m.PlayerId, m.ExecutionTick));
        Forward<BattleMessages.SurrenderMessage>(m => new SurrenderAction(m.PlayerId, m.ExecutionTick));
        messageHubService.Subscribe<BattleMessages.MatchStartedMessage>(
            message => battlePersistenceService.ReportMatchStarted(message.BattleType), this);
        messageHubService.Subscribe<BattleMessages.MatchEndedMessage>(OnMatchEnded, this);
        Forward<BattleMessages.PowerUpSelectMessage>(m => new PowerUpSelectionAction(m.PlayerId, m.ExecutionTick, m.WaveId, m.PowerUpInfo));
        Forward<BattleMessages.UseSpellMessage>(m => new UseSpellAction(m.PlayerId, m.ExecutionTick, m.SpellDefinitionId));
        Forward<BattleMessages.SkipWarmupMessage>(m => new SkipWarmupAction(m.PlayerId, m.ButtonIndex, m.ExecutionTick));
        Forward<BattleMessages.BuySlotBuffMessage>(m => new BuySlotBuffAction(m.PlayerId, m.Position, m.ExecutionTick));
        messageHubService.Subscribe<BattleMessages.RestartBattleMessage>(_ => matchService.UpdateMatch(null), this);
    }

    public void Dispose() => messageHubService.UnsubscribeAll(this);

    void Forward<T>(Func<T, PlayerAction> toAction) where T : BattleMessages.DebugRollbackMessage =>
        messageHubService.Subscribe<T>(message => simulationController.RecordAction(toAction(message)), this);

    void OnMatchEnded(BattleMessages.MatchEndedMessage message)
    {
        var winner = message.Data.WinningPlayerId;
        var isWin = winner == playerProvider.GetOwnPlayerId();

        // Tasks first, then the result, then its pay: the bonus for a streak counts this battle.
        messageHubService.Publish(new QuestMessages.UpdateBattleQuestsTasksMessage(
            new(message.Data.BattleStats.GetStatsForPlayer(playerProvider.GetOwnPlayerId()), isWin, message.Data.SelectedPowerUps)));
        battlePersistenceService.PersistBattle(simulationController.CurrentFrame, message.Data);
        var isReplay = battleInitModel.GetConfig().IsReplay;
        var (resourceChanges, winStreakBonus) = battlePersistenceService.PredictBattleResourceChanges(winner, isReplay);

        // Kept before the result is shown: players look at it for as long as they like.
        messageHubService.Publish(new RewardMessages.RewardsCollectionCompleted());

        if (!matchService.GetContext().IsPvEBattle)
            AfterTheEnd(() => OpenPvPResult(new BattleResultUiData(isWin, resourceChanges, winStreakBonus)));
        else if (isWin)
            messageHubService.Publish(new BattleMessages.TriggerKillAllMonstersAnimationMessage(() => OpenPvEResult(isVictory: true, isReplay)));
        else
            AfterTheEnd(() => OpenPvEResult(isVictory: false, isReplay));
    }

    void AfterTheEnd(Action open) => new Engine.Sequence().Wait(SecondsToWatchTheEnd).Call(open).On(simulationController);

    void OpenPvPResult(BattleResultUiData result)
    {
        HideHints();
        uiService.OpenUi(UiViews.Catalogue.BattleResultPanel, result);
    }

    /// <summary>"Not on today's menu" says nothing about a battle that is over.</summary>
    void HideHints() => messageHubService.Publish(new FloatingTextMessages.HideFloatingTextMessage());

    void OpenPvEResult(bool isVictory, bool isReplay)
    {
        HideHints();

        // The tutorial of this battle tells the victory itself.
        if (isVictory && tutorialDataProvider.IsTutorialRunning(TutorialKeys.BossFightAct1))
            return;

        var nextStep = pveLadderDataProvider.GetLadderProgress().NextClaimableStep;

        // Whoever has finished the campaign can still ask for one of its battles on the command line.
        uiService.OpenUi(UiViews.Catalogue.PvEBattleResultRewardPopup, new PvEBattleResultUiData(isVictory, nextStep, isReplay || nextStep is null));
    }
}
