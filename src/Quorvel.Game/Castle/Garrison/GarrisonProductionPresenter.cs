using Quorvel.Castle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Rewards;
using Quorvel.Ticks;
using Quorvel.Ui;

namespace Quorvel.Garrison;

/// <summary>Shows the garrison's production so far, and lets the player collect it after a minimum time.</summary>
sealed class GarrisonProductionPresenter : UiPresenter
{
    [Authored] List<GarrisonIncomeItemView> incomeItemViews = [];
    [Authored] Text maxAFKTime = null!, currentAFKTime = null!;
    [Authored] Slider progress = null!;
    [Authored] DefaultButton collectButton = null!;
    [Authored] Text collectButtonText = null!;

    [Inject] readonly IGarrisonService garrisonService = null!;
    [Inject] readonly IGarrisonDataProvider garrison = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly ITickProvider ticks = null!;
    [Inject] readonly IUiService ui = null!;

    TimeSpan maxProductionTime;
    bool isCollecting;

    public override void SetInitialData(IUiData? data)
    {
        maxProductionTime = garrison.GetGarrisonData().ProductionVO.ProductionTime;
        maxAFKTime.Content = garrison.GetMaxAFKTimeText(maxProductionTime);
        UpdateData(0);
    }

    protected override void OnOpening()
    {
        if (!garrison.IsStashFull())
            ticks.Subscribe(UpdateData, TriggerType.OncePerSecond);
    }

    protected override void OnClosed()
    {
        ticks.Unsubscribe(UpdateData, TriggerType.OncePerSecond);

        // Collect only now: while open, the popup would hide the animation of the piles.
        if (isCollecting)
            messageHub.Publish(new CastleMessages.ResourceCollectRequested());
        isCollecting = false;
    }

    void UpdateData(float dt)
    {
        var runtime = garrisonService.GetGarrisonProductionRuntime();
        var remaining = garrison.GetMinProductionTime() - runtime;
        bool canCollect = remaining <= TimeSpan.Zero;
        collectButton.SetInteractable(canCollect, desaturateOnDisable: true);
        collectButtonText.Content = canCollect
            ? Loca.GetText(LocaKeys.Features.Garrison.ProductionPopup.CollectButton)
            : Loca.GetTime(remaining);

        var rewards = garrisonService.GetCurrentProducedRewards();
        for (int i = 0; i < incomeItemViews.Count; i++)
            incomeItemViews[i].Show(i < rewards.Count ? rewards[i] : null);

        // Negative if the clock was set back.
        var shown = runtime.Max(TimeSpan.Zero).Min(maxProductionTime);
        currentAFKTime.Content = garrison.GetCurrentAFKTimeText(shown);
        progress.Value = (float)(shown / maxProductionTime);
    }

    [AuthoredAction] public void ShowDetails() => ui.OpenUi(UiViews.Catalogue.GarrisonProductionDetailsPopup);

    [AuthoredAction]
    public void Collect()
    {
        isCollecting = true;
        Close();
    }
}

/// <summary>A slot for one kind of reward; empty until some of it has been produced.</summary>
sealed class GarrisonIncomeItemView : Component
{
    [Authored] RewardView reward = null!;
    [Authored] SceneObject activeState = null!, inactiveState = null!;
    [Authored] ClipPlayer growing = null!;

    long shownAmount;

    public void Show(IReward? produced)
    {
        activeState.SetActive(produced is not null);
        inactiveState.SetActive(produced is null);
        if (produced is null)
            return;
        reward.SetReward(produced);

        long amount = (produced as QuantifiableReward)?.Amount ?? 1;
        if (amount > shownAmount && shownAmount > 0)
            growing.Play();
        shownAmount = amount;
    }
}
