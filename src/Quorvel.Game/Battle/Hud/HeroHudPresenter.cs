using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>Shows the hero's morale. When it is full, the player can use the hero's ability.</summary>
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
