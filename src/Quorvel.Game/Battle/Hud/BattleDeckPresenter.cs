using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>A row with a button for every hero of the own deck, in its order.</summary>
/// <typeparam name="TView">The button.</typeparam>
public abstract class BattleDeckPresenter<TView> : Component where TView : Component
{
    const int LargestDeck = 5;

    [Inject] protected readonly SimulationController simulationController = null!;
    [Inject] protected readonly IBattleSimulationDataProvider simulationDataProvider = null!;
    [Inject] protected readonly IMessageHubService messageHubService = null!;
    [Inject] readonly IGameDefinitionDataProvider gameDefinitionDataProvider = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;

    protected abstract List<TView> Views { get; }

    /// <summary>How many of the views show somebody.</summary>
    protected int DeckSize { get; private set; }
    protected PlayerId PlayerId => playerProvider.GetOwnPlayerId();
    protected IReadOnlySimulationFrame Frame => simulationController.CurrentFrame;
    protected IReadOnlyPlayerEntity OwnPlayer => Frame.State.GetPlayerEntity(PlayerId)!;

    protected abstract void Initialize(TView view, UnitDefinition unit, int index);

    protected override void OnEnabled()
    {
        messageHubService.Subscribe<BattleMessages.MatchStartedMessage>(_ => InitializeDeck(), this);
        if (simulationController.MatchInitialized)
            InitializeDeck();
    }

    protected override void OnDisabled() => messageHubService.UnsubscribeAll(this);

    void InitializeDeck()
    {
        var deck = simulationDataProvider.GetMatchContext().GetPlayer(PlayerId)!.Deck;
        DeckSize = Math.Min(deck.Count, Math.Min(Views.Count, LargestDeck));
        for (var i = 0; i < Views.Count; i++)
        {
            Views[i].Owner.SetActive(i < DeckSize);
            if (i < DeckSize)
                Initialize(Views[i], gameDefinitionDataProvider.Get<UnitDefinition>(deck[i].DefinitionId), i);
        }
    }
}

/// <summary>The cards from which new heroes are placed.</summary>
public sealed class UnitManualSpawnDeckPresenter : BattleDeckPresenter<UnitSpawnButtonView>
{
    [Authored] List<UnitSpawnButtonView> spawnButtonViews = [];

    protected override List<UnitSpawnButtonView> Views => spawnButtonViews;

    protected override void Initialize(UnitSpawnButtonView view, UnitDefinition unit, int index) => view.Initialize(unit, index);
}

/// <summary>The buttons that make all heroes of a kind stronger, for mana.</summary>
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
    }

    bool CanPay(IReadOnlyPlayerEntity player, int level) => player.GetMana() >= simulationDataProvider.GetManaPowerUpCost(level);

    void OnUnitClicked(UnitDefinition unit) => matchService.ManaPowerUp(PlayerId, unit.DefinitionId, Frame.Tick);
}
