using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Ui;
using Quorvel.Units;

namespace Quorvel.Battle;

/// <summary>How much mana a player has. It glows when his pests pay more.</summary>
public sealed class ManaBottleView : Component
{
    [Authored] Text manaText = null!;
    [Authored] ClipPlayer changeAnimation = null!;
    [Authored] SceneObject manaBuffEffect = null!;
    PlayerId playerId;
    IMessageHubService messageHubService = null!;

    [Inject]
    internal void Construct(IMessageHubService messageHub)
    {
        messageHubService = messageHub;
        messageHub.Subscribe<SimulationMessages.PowerUpsAppliedMessage>(OnPowerUpsApplied, this);
        messageHub.Subscribe<BattleMessages.RestartBattleMessage>(_ => manaBuffEffect.SetActive(false), this);
    }

    public void Init(PlayerId player) => playerId = player;

    public void SetMana(int mana)
    {
        manaText.SetFormatted("{0}", mana);
        changeAnimation.Play();
    }

    protected override void OnDestroyed() => messageHubService?.UnsubscribeAll(this);

    void OnPowerUpsApplied(SimulationMessages.PowerUpsAppliedMessage message)
    {
        if (message.HasPicked(playerId, PowerUpIds.ManaRush))
            manaBuffEffect.SetActive(true);
    }
}

public sealed class PlayerPanelPresenter : Component
{
    [Authored] ManaBottleView playerManaView = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;
    [Inject] readonly IBattleSimulationDataProvider battleDataProvider = null!;
    [Inject] readonly IMessageHubService messageHubService = null!;

    protected override void OnStart()
    {
        var ownPlayerId = playerProvider.GetOwnPlayerId();
        playerManaView.Init(ownPlayerId);
        playerManaView.SetMana(battleDataProvider.GetPlayerStartMana());
        messageHubService.Subscribe<BattleMessages.PlayerManaChangedMessage>(
            message =>
            {
                if (message.PlayerId == ownPlayerId)
                    playerManaView.SetMana(message.NewMana);
            },
            this);
    }

    protected override void OnDestroyed() => messageHubService?.UnsubscribeAll(this);
}

/// <summary>Who stands on the other side, and how strong he has become.</summary>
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
        // Whoever plays alone has nobody there.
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

/// <summary>The trainer's courage grows until he can ring his bell.</summary>
[UpdateOrder(BattlePresenter.UpdateOrder)]
public sealed class HeroHudPresenter : Component
{
    [Authored] Image heroPortrait = null!;
    [Authored] Button useAbilityButton = null!;
    [Authored] SceneObject moraleEffect = null!;
    [Authored] Image normalEffectProgressImage = null!;
    [Authored] SceneObject powerUpEffect = null!;
    [Authored] Image powerUpEffectProgressImage = null!;
    [Authored] SimpleUiAnimation iconSimpleUiAnimation = null!;

    [Inject] readonly IPlayerProvider playerProvider = null!;
    [Inject] readonly SimulationController simulationController = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IconFactory iconFactory = null!;

    PlayerId ownPlayerId;
    Image progressImage = null!;

    IReadOnlyHeroEntity? Hero => simulationController.CurrentFrame.State.GetHeroEntity(ownPlayerId);

    protected override void OnEnabled()
    {
        ownPlayerId = playerProvider.GetOwnPlayerId();
        messageHub.Subscribe<SimulationMessages.PowerUpsAppliedMessage>(OnPowerUpsApplied, this);
        messageHub.Subscribe<BattleMessages.RestartBattleMessage>(_ => SetPowerUpEffectActive(false), this);
        useAbilityButton.Interactable = false;
        if (Hero is { } hero)
            heroPortrait.Sprite = iconFactory.GetHeroPortrait(hero.DefinitionId);
        SetPowerUpEffectActive(false);
        iconSimpleUiAnimation.Stop(reset: true);
    }

    protected override void OnDisabled() => messageHub.UnsubscribeAll(this);

    protected override void OnUpdate(float dt)
    {
        if (Hero is not { } hero)
            return;
        progressImage.FillAmount = (float)(hero.Morale / hero.MaxMorale);
        var isReady = hero.Morale >= hero.MaxMorale && simulationController.CurrentFrame.State.IsPlayPhase();
        if (useAbilityButton.Interactable == isReady)
            return;
        useAbilityButton.Interactable = isReady;
        if (isReady)
            iconSimpleUiAnimation.Play();
        else
            iconSimpleUiAnimation.Stop(reset: true);
    }

    void OnPowerUpsApplied(SimulationMessages.PowerUpsAppliedMessage message)
    {
        if (message.HasPicked(ownPlayerId, PowerUpIds.SpiritSurge))
            SetPowerUpEffectActive(true);
    }

    void SetPowerUpEffectActive(bool isPowerUpActive)
    {
        moraleEffect.SetActive(!isPowerUpActive);
        powerUpEffect.SetActive(isPowerUpActive);
        progressImage = isPowerUpActive ? powerUpEffectProgressImage : normalEffectProgressImage;
    }

    [AuthoredAction]
    public void UseAbility() => messageHub.Publish(new BattleMessages.UseHeroAbilityMessage(simulationController.CurrentFrame.Tick, ownPlayerId));
}
