using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Spells;
using Quorvel.Ticks;
using Quorvel.Ui;

namespace Quorvel.Crafting;

/// <summary>The crafting queue's progress, and the buttons to change it.</summary>
public sealed class CraftingProgressView : Component
{
    public enum DisplayMode
    {
        /// <summary>The copy being crafted.</summary>
        CurrentItem = 0,

        Total = 1,
    }

    [Authored] DisplayMode timeDisplayMode = DisplayMode.Total, progressDisplayMode = DisplayMode.CurrentItem;
    [Authored] List<Image> spellIcons = [];
    [Authored] Text spellName = null!, maxAmountText = null!;
    [Authored] SceneObject remainingTimeRow = null!;
    [Authored] Text remainingTimeText = null!;
    [Authored] Slider progressBar = null!;
    [Authored] Text progressBarText = null!;
    [Authored] SceneObject collectButton = null!;
    [Authored] PremiumButton premiumButton = null!;

    /// <summary>Visible while a spell is being crafted.</summary>
    [Authored] List<SceneObject> brewing = [];

    /// <summary>The picture of the confirmation popup for cancelling.</summary>
    [Authored] Sprite pourAway = null!;

    /// <summary>Where the flight of refunded ingredients starts.</summary>
    [Authored] Transform refundOrigin = null!;

    [Inject] readonly ICraftingDataProvider crafting = null!;
    [Inject] readonly ICraftingService craftingService = null!;
    [Inject] readonly IResourcesDataProvider resources = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly ITickProvider ticks = null!;
    [Inject] readonly IconFactory icons = null!;
    [Inject] readonly IUiService ui = null!;

    protected override void OnStart() => premiumButton.Setup(crafting.GetInstantCollectPremiumAmount(), FinishNow);

    public void SetVisible(bool isVisible)
    {
        Owner.SetActive(isVisible);
        brewing.ForEach(part => part.SetActive(isVisible));
        if (crafting.GetCurrentCraftingResult() is not { } spell || !isVisible)
            return;
        messageHub.UnsubscribeAll(this);
        messageHub.Subscribe<ResourceMessages.ResourceUpdatedMessage>(_ => ShowPossibleAmount(), this);
        spellIcons.ForEach(icon => icon.Sprite = icons.GetSpellIcon(spell));
        spellName.Content = spell.GetLocalizedName();
        ShowPossibleAmount();
        ticks.Subscribe(Tick, TriggerType.OncePerSecond);
        UpdateProgress(forceUpdateButtons: true);
    }

    protected override void OnDisabled()
    {
        ticks.Unsubscribe(Tick, TriggerType.OncePerSecond);
        messageHub.UnsubscribeAll(this);
    }

    void Tick(float dt) => UpdateProgress(forceUpdateButtons: false);

    void ShowPossibleAmount() => maxAmountText.Content = SpecialStringLocalization.ToAddedValue(NumberLocalization.ToSimpleValue(GetPossibleAmount()));

    /// <summary>How many more copies the player can afford.</summary>
    long GetPossibleAmount()
    {
        var costs = crafting.GetCurrentCraftingResult()?.Recipe?.Costs.Where(cost => cost.Amount > 0).ToList();
        return costs switch
        {
            null => 0,
            // Free recipes are added one at a time.
            [] => 1,
            _ => costs.Min(cost => resources.GetResourceAmount(cost.Definition) / cost.Amount),
        };
    }

    void UpdateProgress(bool forceUpdateButtons)
    {
        if (crafting.GetCurrentCraftingResult() is not { } spell)
            return;
        var (remaining, total) = crafting.GetRemainingCraftingTime();
        remainingTimeRow.SetActive(remaining > TimeSpan.Zero);
        if (remaining > TimeSpan.Zero)
        {
            var one = spell.GetCraftingDuration();
            // At an exact multiple of the duration, a full copy remains, not zero.
            var current = TimeSpan.FromTicks((remaining.Ticks - 1) % one.Ticks + 1);
            remainingTimeText.Content = Loca.GetTime(timeDisplayMode == DisplayMode.Total ? remaining : current);
            progressBar.Value = progressDisplayMode == DisplayMode.Total ? GetShare(remaining, total) : GetShare(current, one);
        }
        else
        {
            progressBar.Value = 1;
            ticks.Unsubscribe(Tick, TriggerType.OncePerSecond);
        }

        var (done, amount) = crafting.GetCurrentCraftingAmount();
        progressBarText.SetFormatted("{0}/{1}", done, amount);
        if (done > 0 || forceUpdateButtons)
        {
            collectButton.SetActive(done > 0);
            premiumButton.Owner.SetActive(done <= 0);
        }
        if (done <= 0)
            premiumButton.UpdateCost(crafting.GetInstantCollectPremiumAmount());
    }

    /// <summary>Uses whole seconds, to match the displayed times.</summary>
    static float GetShare(TimeSpan left, TimeSpan whole) => 1 - (float)(long)left.TotalSeconds / Math.Max(1, (long)whole.TotalSeconds);

    // ------------------------------------------------------------------ buttons

    [AuthoredAction] public void AddOne() => Add(1);
    [AuthoredAction] public void AddMaximum() => Add(long.MaxValue);

    void Add(long most)
    {
        if (crafting.GetCurrentCraftingResult() is not { } spell)
            return;
        if (GetPossibleAmount() is > 0 and var possible)
            craftingService.StartCrafting(spell, Math.Min(possible, most));
        else
            ui.Open(new CraftingMissingIngredientsPopupData(spell));
    }

    [AuthoredAction] public void RemoveOne() => Remove(1);

    [AuthoredAction]
    public void RemoveAll()
    {
        var (done, total) = crafting.GetCurrentCraftingAmount();
        Remove(total - done);
    }

    void Remove(long count)
    {
        var (done, total) = crafting.GetCurrentCraftingAmount();
        if (total == done)
            return;
        if (count != total - done)
        {
            craftingService.RemoveFromQueue(count, new FlyingResourceOrigin(refundOrigin.Position));
            return;
        }

        // Cancelling the copy in progress forfeits its ingredients, so ask first.
        messageHub.Publish(ConfirmationMessages.BeforeLoss(
            Loca.GetText(LocaKeys.Features.CraftingRoom.Crafting.CancelCraftingHeadline),
            Loca.GetText(LocaKeys.Features.CraftingRoom.Crafting.CancelCraftingMessage),
            keep: Loca.GetText(LocaKeys.Features.CraftingRoom.Crafting.CancelCraftingCancelButtonText),
            lose: Loca.GetText(LocaKeys.Features.CraftingRoom.Crafting.CancelCraftingConfirmButtonText),
            onLose: () => craftingService.RemoveFromQueue(count, null),
            picture: pourAway));
    }

    [AuthoredAction]
    public void Collect()
    {
        // The first of two quick taps may already have collected everything.
        if (crafting.GetCurrentCraftingAmount().Done > 0)
            craftingService.CollectCraftingResult(new FlyingResourceOrigin(collectButton.Transform.Position));
    }

    void FinishNow(long cost)
    {
        if (crafting.IsCraftingInProgress)
            craftingService.InstantFinishAndCollectCraftingResult(cost, new FlyingResourceOrigin(premiumButton.Transform.Position));
    }
}
