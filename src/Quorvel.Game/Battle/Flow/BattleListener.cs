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

/// <summary>Forwards all players' commands to the simulation, and applies the outcome when the battle is over.</summary>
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

        // Tasks first, then the result, then the rewards: the win-streak bonus includes this battle.
        messageHubService.Publish(new QuestMessages.UpdateBattleQuestsTasksMessage(
            new(message.Data.BattleStats.GetStatsForPlayer(playerProvider.GetOwnPlayerId()), isWin, message.Data.SelectedPowerUps)));
        battlePersistenceService.PersistBattle(simulationController.CurrentFrame, message.Data);
        var isReplay = battleInitModel.GetConfig().IsReplay;
        var (resourceChanges, winStreakBonus) = battlePersistenceService.PredictBattleResourceChanges(winner, isReplay);

        // Saved before the result is shown, as players may look at it for any length of time.
        messageHubService.Publish(new RewardMessages.RewardsCollectionCompleted());

        if (!matchService.GetContext().IsPvEBattle)
            OpenPvPResult(new BattleResultUiData(isWin, resourceChanges, winStreakBonus));
        else if (isWin)
            messageHubService.Publish(new BattleMessages.TriggerKillAllMonstersAnimationMessage(() => OpenPvEResult(isVictory: true, isReplay)));
        else
            OpenPvEResult(isVictory: false, isReplay);
    }

    void OpenPvPResult(BattleResultUiData result)
    {
        HideHints();
        uiService.OpenUi(UiViews.Catalogue.BattleResultPanel, result);
    }

    /// <summary>Hints such as "Not on today's menu" are meaningless once the battle is over.</summary>
    void HideHints() => messageHubService.Publish(new FloatingTextMessages.HideFloatingTextMessage());

    void OpenPvEResult(bool isVictory, bool isReplay)
    {
        HideHints();

        // This battle's tutorial announces the victory itself.
        if (isVictory && tutorialDataProvider.IsTutorialRunning(TutorialKeys.BossFightAct1))
            return;

        var step = pveLadderDataProvider.GetLatestWonStep();

        // After the campaign is finished there is no step left, but its battles can still be started from the command line.
        uiService.OpenUi(UiViews.Catalogue.PvEBattleResultRewardPopup, new PvEBattleResultUiData(isVictory, step, isReplay || step is null));
    }
}
