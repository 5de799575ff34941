using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ticks;

namespace Quorvel.Ui;

/// <summary>Skips a waiting time for premium currency. The price depends on the remaining time.</summary>
public sealed class SkipButtonPresenter : Component
{
    /// <summary>Skipping is disabled this long before the wait ends, so that the player does not pay for a wait that is over while they decide.</summary>
    static readonly TimeSpan lastMoment = TimeSpan.FromSeconds(1);

    [Authored] DefaultButton button = null!;
    [Authored] Text? costLabel;
    [Authored] bool disableInlineIcon;
    [Authored] CanvasGroup? canvasGroup;

    [Inject] readonly IDateTimeProvider clock = null!;
    [Inject] readonly ITickProvider ticks = null!;
    [Inject] readonly IResourcesDataProvider resources = null!;
    [Inject] readonly IMessageHubService messageHub = null!;

    PremiumFeature? premiumFeature;
    DateTime? finishedAt;
    ResourceVO costToSkip;
    Func<TimeSpan, ResourceVO>? skipCostCalculator;
    bool isConfirmationPopupEnabled = true;

    public Action? OnSkipCallback { get; set; }
    public Action? OnCancelCallback { get; set; }
    public Action? OnNotEnoughPremiumCallback { get; set; }

    protected override void OnEnabled()
    {
        UpdateSkipCost(0);
        ticks.Subscribe(UpdateSkipCost, TriggerType.OncePerSecond);
    }

    protected override void OnDisabled() => ticks.Unsubscribe(UpdateSkipCost, TriggerType.OncePerSecond);

    public void SetData(DateTime finishTime, Func<TimeSpan, ResourceVO> costCalculator, PremiumFeature feature)
    {
        finishedAt = finishTime == DateTime.MinValue ? finishTime : finishTime - lastMoment;
        skipCostCalculator = costCalculator;
        premiumFeature = feature;
        SetInteractable(true);
        UpdateSkipCost(0);
        if (finishedAt > clock.UtcNow && IsActiveAndEnabled)
            ticks.Subscribe(UpdateSkipCost, TriggerType.OncePerSecond);
    }

    void UpdateSkipCost(float _)
    {
        if (finishedAt is not { } end || skipCostCalculator is null)
            return;
        var remaining = end - clock.UtcNow;
        SetSkipCost(skipCostCalculator(remaining));
        if (remaining > TimeSpan.Zero)
            return;
        SetInteractable(false);
        ticks.Unsubscribe(UpdateSkipCost, TriggerType.OncePerSecond);
    }

    public void SetSkipCost(ResourceVO cost, PremiumFeature? feature)
    {
        premiumFeature = feature;
        SetSkipCost(cost);
    }

    /// <summary>The sign of the amount is ignored.</summary>
    public void SetSkipCost(ResourceVO cost)
    {
        costToSkip = new ResourceVO(cost.Definition, Math.Abs(cost.Amount));
        if (costLabel is null)
            return;
        string amount = NumberLocalization.ToSimpleValue(costToSkip.Amount);
        costLabel.Content = disableInlineIcon
            ? amount
            : UiConstants.InlineIconWithAmountFormat.Replace("{0}", costToSkip.DefinitionId).Replace("{1}", amount);
    }

    public void SetInteractable(bool isInteractable) => button.SetInteractable(isInteractable, desaturateOnDisable: true);
    public void SetConfirmationPopupEnabled(bool isEnabled) => isConfirmationPopupEnabled = isEnabled;

    public void FadeIn(float length, Action? onFadeComplete = null)
    {
        Owner.SetActive(true);
        var fade = Fade(1, length);
        if (onFadeComplete is not null)
            fade.OnComplete(onFadeComplete);
    }

    public void FadeOut(float length, float delay = 0) => Fade(0, length).Delay(delay).OnComplete(() => Owner.SetActive(false));

    Tween<float> Fade(float alpha, float length)
    {
        var group = canvasGroup ?? throw new InvalidOperationException($"'{Owner.Name}' has no canvas group to fade.");
        Tween.Kill(group);
        return group.TweenAlpha(alpha, length);
    }

    [AuthoredAction]
    public void OnClicked()
    {
        bool hasCost = resources.HasNeededResource(costToSkip);
        if (hasCost && !isConfirmationPopupEnabled)
        {
            OnSkipCallback?.Invoke();
            return;
        }
        ShowPurchaseConfirmPopup();
        if (!hasCost)
            OnNotEnoughPremiumCallback?.Invoke();
    }

    void ShowPurchaseConfirmPopup()
    {
        messageHub.Publish(new ShopUiMessages.AskedForPremiumConfirmMessage(premiumFeature, costToSkip.Amount));
        messageHub.Publish(new ShopUiMessages.ShowPremiumConfirmationMessage(
            premiumFeature ?? new(null, null, () => costToSkip.Amount, ""), OnSkipCallback, OnCancelCallback, finishedAt, OnSkipPurchaseExpired));
    }

    void OnSkipPurchaseExpired() => messageHub.Publish(new AlertMessages.Info(
        Loca.GetText(LocaKeys.Base.AlertPopup.CannotSkip), Loca.GetText(LocaKeys.Base.AlertPopup.SkipExpired), ButtonAction: null, ButtonText: null));
}
