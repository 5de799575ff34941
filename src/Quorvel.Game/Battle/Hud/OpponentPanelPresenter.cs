using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Ui;
using Quorvel.Units;

namespace Quorvel.Battle;

/// <summary>Shows the opponent and the upgrade levels of their units.</summary>
[UpdateOrder(BattlePresenter.UpdateOrder)]
public sealed class OpponentPanelPresenter : Component
{
    const int InitialManaLevel = 1;

    [Authored] Image heroPortrait = null!;
    [Authored] List<OpponentUnitManaPowerUpView> views = [];
    [Authored] Text opponentName = null!;
    [Authored] Image progressSlider = null!;
    [Authored] ManaBottleView opponentManaView = null!;

    [Inject] readonly SimulationController simulationController = null!;
    [Inject] readonly IBattleSimulationDataProvider simulationDataProvider = null!;
    [Inject] readonly IMessageHubService messageHubService = null!;
    [Inject] readonly IGameDefinitionDataProvider gameDefinitionDataProvider = null!;
    [Inject] readonly IconFactory iconFactory = null!;

    PlayerId playerId;

    protected override void OnEnabled()
    {
        // Battles against monsters have no opponent.
        if (simulationDataProvider.IsPveBattle())
        {
            Owner.SetActive(false);
            return;
        }

        var context = simulationDataProvider.GetMatchContext();
        playerId = context.GetOpponentId();
        var opponent = context.GetPlayer(playerId)!;
        heroPortrait.Sprite = iconFactory.GetHeroPortrait(opponent.Hero.DefinitionId);
        opponentName.Content = Text.Escape(opponent.DisplayName);
        opponentManaView.Init(playerId);
        opponentManaView.SetMana(simulationDataProvider.GetPlayerStartMana());
        messageHubService.Subscribe<BattleMessages.MatchStartedMessage>(_ => InitializeDeck(), this);
        messageHubService.Subscribe<BattleMessages.UnitManaPowerUpLevelChangedMessage>(OnManaPowerUpChanged, this);
        messageHubService.Subscribe<BattleMessages.PlayerManaChangedMessage>(OnManaChanged, this);
        InitializeDeck();
    }

    protected override void OnDisabled() => messageHubService.UnsubscribeAll(this);

    protected override void OnUpdate(float dt)
    {
        if (simulationController.CurrentFrame.State.GetHeroEntity(playerId) is { } hero)
            progressSlider.FillAmount = (float)(hero.Morale / hero.MaxMorale);
    }

    void InitializeDeck()
    {
        var deck = simulationDataProvider.GetMatchContext().GetPlayer(playerId)!.Deck;
        for (var i = 0; i < views.Count; i++)
        {
            var unit = i < deck.Count ? gameDefinitionDataProvider.Get<UnitDefinition>(deck[i].DefinitionId) : null;
            views[i].Initialize(unit, InitialManaLevel);
        }
    }

    void OnManaPowerUpChanged(BattleMessages.UnitManaPowerUpLevelChangedMessage message)
    {
        if (message.PlayerId != playerId || views.Find(v => v.UnitDefinition?.DefinitionId == message.UnitDefinitionId) is not { } view)
            return;
        if (message.NewLevel == simulationDataProvider.GetMaxManaPowerUpLevel())
            view.SetMaxLevelState();
        else
            view.SetLevel(message.NewLevel);
    }

    void OnManaChanged(BattleMessages.PlayerManaChangedMessage message)
    {
        if (message.PlayerId == playerId)
            opponentManaView.SetMana(message.NewMana);
    }
}

public sealed class OpponentUnitManaPowerUpView : Component
{
    [Authored] UnitCardView unitView = null!;
    [Authored] SceneObject emptyView = null!;
    [Authored] Text manaPowerUpLevel = null!;

    public UnitDefinition? UnitDefinition { get; private set; }

    public void Initialize(UnitDefinition? definition, int manaLevel)
    {
        UnitDefinition = definition;
        unitView.Owner.SetActive(definition is not null);
        emptyView.SetActive(definition is null);
        manaPowerUpLevel.Owner.SetActive(definition is not null);
        if (definition is null)
            return;
        unitView.SetUnitDefinition(definition);
        SetLevel(manaLevel);
    }

    public void SetLevel(int manaLevel) => manaPowerUpLevel.Content = UnitManaPowerUpView.GetLevelText(manaLevel);
    public void SetMaxLevelState() => manaPowerUpLevel.Content = UnitManaPowerUpView.MaxLevelText;
}
