using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>A row with a button for each unit in the local player's deck, in its order.</summary>
/// <typeparam name="TView">The type of the buttons.</typeparam>
public abstract class BattleDeckPresenter<TView> : Component where TView : Component
{
    const int LargestDeck = 5;

    [Inject] protected readonly SimulationController simulationController = null!;
    [Inject] protected readonly IBattleSimulationDataProvider simulationDataProvider = null!;
    [Inject] protected readonly IMessageHubService messageHubService = null!;
    [Inject] readonly IGameDefinitionDataProvider gameDefinitionDataProvider = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;

    protected abstract List<TView> Views { get; }

    /// <summary>The number of views that show a unit.</summary>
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
