using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>The buttons that upgrade all units of a kind for mana.</summary>
public sealed class UnitManaUpgradeDeckPresenter : BattleDeckPresenter<UnitManaPowerUpView>
{
    [Authored] List<UnitManaPowerUpView> unitManaPowerUpViews = [];
    [Inject] readonly IMatchService matchService = null!;

    protected override List<UnitManaPowerUpView> Views => unitManaPowerUpViews;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        messageHubService.Subscribe<BattleMessages.PlayerManaChangedMessage>(message => UpdateManaPowerUpViews(message.PlayerId), this);
        messageHubService.Subscribe<BattleMessages.UnitsChangedMessage>(message => UpdateManaPowerUpViews(message.PlayerId), this);
        // When units change their kind, their number stays the same, so there is no UnitsChangedMessage.
        messageHubService.Subscribe<BattleMessages.UnitViewSpawnedMessage>(message => UpdateManaPowerUpViews(message.PlayerId), this);
        messageHubService.Subscribe<SimulationMessages.WavePhaseStartedMessage>(_ => UpdateManaPowerUpViews(PlayerId), this);
        messageHubService.Subscribe<BattleMessages.UnitManaPowerUpLevelChangedMessage>(OnManaPowerUpChanged, this);
    }

    protected override void Initialize(UnitManaPowerUpView view, UnitDefinition unit, int index) =>
        view.Initialize(unit, manaLevel: 1, simulationDataProvider.GetManaPowerUpCost(1), OnUnitClicked);

    void UpdateManaPowerUpViews(PlayerId changed)
    {
        if (changed != PlayerId)
            return;
        var player = OwnPlayer;
        var isPlayPhase = Frame.State.IsPlayPhase();
        for (var i = 0; i < DeckSize; i++)
        {
            var unitId = unitManaPowerUpViews[i].UnitDefinition!.DefinitionId;
            var level = player.GetManaPowerUpLevel(unitId);
            if (level >= simulationDataProvider.GetMaxManaPowerUpLevel())
                continue;
            var canPay = CanPay(player, level);
            unitManaPowerUpViews[i].SetActiveState(canPay && isPlayPhase && Frame.State.HasUnitOnBoard(PlayerId, unitId));
            unitManaPowerUpViews[i].SetAffordable(canPay);
        }
    }

    void OnManaPowerUpChanged(BattleMessages.UnitManaPowerUpLevelChangedMessage message)
    {
        if (message.PlayerId != PlayerId
            || unitManaPowerUpViews.Find(view => view.UnitDefinition?.DefinitionId == message.UnitDefinitionId) is not { } view)
        {
            return;
        }

        if (message.NewLevel == simulationDataProvider.GetMaxManaPowerUpLevel())
            view.SetMaxState(isMaxed: true);
        else
            view.UpdateLevel(message.NewLevel, simulationDataProvider.GetManaPowerUpCost(message.NewLevel), CanPay(OwnPlayer, message.NewLevel));

        // Enough mana is not the only condition: the wave may have ended in the same frame.
        UpdateManaPowerUpViews(PlayerId);

        // A retry resets the levels to 1.
        if (message.NewLevel > 1)
            view.ShowPurchase();
    }

    bool CanPay(IReadOnlyPlayerEntity player, int level) => player.GetMana() >= simulationDataProvider.GetManaPowerUpCost(level);

    void OnUnitClicked(UnitDefinition unit) => matchService.ManaPowerUp(PlayerId, unit.DefinitionId, Frame.Tick);
}
