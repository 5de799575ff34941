using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Animates the disappearance of a sold unit and the mana gained.</summary>
public sealed class SellUnitAnimation : Component
{
    const string SellAnimationTrigger = "Sell";
    const string BackToDefaultState = "backToDefault";

    /// <summary>Placed on the sold unit's slot.</summary>
    [Authored] SceneObject soldUnitObject = null!;

    /// <summary>Parent of the copy of the sold unit.</summary>
    [Authored] SceneObject unitViewContainer = null!;
    [Authored] Animator animator = null!;
    [Authored] AnimatorEventPublisher animatorEventPublisher = null!;
    [Authored] ItemAnimationContainer manaGainFlyingItemAnimation = null!;
    [Authored] Text manaGainAmountText = null!;
    [Authored] UnitPresenter unitPresenter = null!;
    [Inject] readonly IVisualizationPositionProvider visualizationPositionProvider = null!;
    [Inject] readonly IMessageHubService messageHubService = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;

    ItemAnimationContainer? soldUnit;
    long manaGain;

    protected override void OnEnabled()
    {
        messageHubService.Subscribe<SimulationMessages.UnitSoldMessage>(OnUnitSold, this);
        animatorEventPublisher.AddStateListener(BackToDefaultState, OnSellStateChanged);
    }

    protected override void OnDisabled()
    {
        messageHubService.UnsubscribeAll(this);
        animatorEventPublisher.RemoveStateListener(OnSellStateChanged);
    }

    void OnUnitSold(SimulationMessages.UnitSoldMessage message)
    {
        manaGainFlyingItemAnimation.OnFinishFn = CleanUp;
        manaGain = message.ManaGain;
        TriggerSellVfx(message.UnitDefinitionId, message.UnitPosition);
    }

    void TriggerSellVfx(string definitionId, UnitPosition unitPosition)
    {
        // If the previous sale is still animating, its unit disappears at once.
        ReleaseSoldUnit();
        soldUnit = ItemAnimationObjectPool.Instance.Get<ItemAnimationContainer>(definitionId, out var unit, unitViewContainer.Transform);
        // The sold unit's own view exists until the end of this frame.
        int rank = unitPresenter.GetUnitView(playerProvider.GetOwnPlayerId(), unitPosition)?.MergeRank ?? 1;
        unit?.Get<UnitView>()?.ShowAsPreview(definitionId, unitViewContainer.Transform.Position, rank);
        soldUnitObject.Transform.Position = visualizationPositionProvider.GetUnitWorldPosition(unitPosition, isOwnUnit: true);
        animator.SetTrigger(SellAnimationTrigger);
    }

    void OnSellStateChanged()
    {
        if (soldUnit is null)
            return;
        ReleaseSoldUnit();
        // The mana of the previous sale may still be flying.
        manaGainFlyingItemAnimation.Stop(stopDependents: true, forceStop: true);
        manaGainAmountText.Content = NumberLocalization.ToAddedValue(manaGain);
        manaGainFlyingItemAnimation.Transform.Position = soldUnitObject.Transform.Position;
        manaGainFlyingItemAnimation.Owner.SetActive(true);
        manaGainFlyingItemAnimation.Play();
    }

    void ReleaseSoldUnit()
    {
        if (soldUnit.IsAlive())
            ItemAnimationObjectPool.Instance.Release(soldUnit!, releaseImmediately: false);
        soldUnit = null;
    }

    void CleanUp(AbstractItemAnimationContainer container, int synchronizationId)
    {
        container.Owner.SetActive(false);
        container.OnFinishFn = null;
    }
}
