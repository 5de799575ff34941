using System.Collections;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;
using Quorvel.Units;

namespace Quorvel.Rewards;

/// <summary>What came out of a chest, and how the chest looks.</summary>
public sealed record LootBoxOpeningUiData(IReadOnlyList<IReward> Rewards, string AssetName) : IUiData<LootBoxOpeningUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.LootBoxOpeningPanel;
    public static LootBoxOpeningUiData Sample => new([SampleRewards.Gold, SampleRewards.Cards, SampleRewards.Gems], "silverChest");
}

/// <summary>A chest shakes until it is tapped; then everything jumps out of it, card by card.</summary>
public sealed class LootBoxOpeningPresenter : UiPresenter<LootBoxOpeningUiData>
{
    [Authored] LootBoxChestView chestView = null!;
    [Authored] CardDetailedView card = null!;
    [Authored] NotificationBubbleView rewardsLeft = null!;
    [Authored] Text pressToContinue = null!;
    [Authored] SceneObject skipOpeningButton = null!;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IResourcesDataProvider resources = null!;
    [Inject] readonly IUiService ui = null!;

    readonly List<IReward> left = [];
    IReadOnlyList<IReward> all = [];

    /// <summary>New heroes of this basket who have not made their entrance yet.</summary>
    List<UnitDefinition> newUnits = [];
    bool isCurrentlyShowingCharacterReveal;

    /// <summary>Touches wait for its end.</summary>
    Routine? scene;

    protected override void OnSetInitialData()
    {
        // New faces first: they are what the player will talk about.
        newUnits = RewardHelpers.GetNewUnits(resources, UiData.Rewards);
        all = [.. UiData.Rewards.OrderByDescending(reward => GetNewUnit(reward) is not null)];
        left.Clear();
        left.AddRange(all);
        isCurrentlyShowingCharacterReveal = false;
        chestView.Init(UiData.AssetName);
        card.Owner.SetActive(false);
        skipOpeningButton.SetActive(true);
        CountRewardsLeft();
        Invite(LocaKeys.Features.LootboxOpeningPopup.TapToOpen);
    }

    protected override void OnClosing() => StopRoutine(scene);

    /// <summary>However the player ends it, he sees what he has got, and whoever waits for the end hears of it.</summary>
    void End()
    {
        // Closing opens the next basket at once. What was in this one has to lie in front of it.
        var received = all;
        Close();
        messageHub.Publish(new RewardMessages.ShowReceivedRewardsOverview(received));
    }

    [AuthoredAction]
    public void Tap()
    {
        if (scene is { IsRunning: true })
            return;
        if (left.Count == 0)
            End();
        else
            scene = StartRoutine(ShowNext());
    }

    public override void OnBackKey() => Skip();

    /// <summary>Skips the cards, but not the entrances of new heroes.</summary>
    [AuthoredAction]
    public void Skip()
    {
        if (!skipOpeningButton.ActiveSelf)
            return;
        StopRoutine(scene);
        skipOpeningButton.SetActive(false);
        chestView.Owner.SetActive(false);
        card.Owner.SetActive(false);
        pressToContinue.Owner.SetActive(false);
        rewardsLeft.Owner.SetActive(false);
        scene = StartRoutine(ShowNewUnits());
    }

    IEnumerator ShowNext()
    {
        pressToContinue.Owner.SetActive(false);
        card.Owner.SetActive(false);
        if (chestView.IsOpen)
        {
            chestView.Hop();
        }
        else
        {
            chestView.AnimateOpen();
            yield return Wait.Seconds(LootBoxChestView.OpeningSeconds);
        }

        // It counts as shown only after its flight: a player who skips meanwhile still meets a new hero.
        var reward = left[0];
        yield return card.Fly(reward, chestView.Rect.AnchoredPosition.Y);
        left.RemoveAt(0);
        CountRewardsLeft();
        if (GetNewUnit(reward) is { } unit)
            Reveal(unit);
        Invite(left.Count > 0 ? LocaKeys.Features.LootboxOpeningPopup.TapForNext : LocaKeys.Base.Generic.TapToContinue);
    }

    IEnumerator ShowNewUnits()
    {
        while (newUnits.Count > 0)
        {
            Reveal(newUnits[0]);
            while (isCurrentlyShowingCharacterReveal)
                yield return null;
        }

        End();
    }

    UnitDefinition? GetNewUnit(IReward reward) =>
        RewardHelpers.TryGetUnitReward(reward, out var cards) ? newUnits.Find(unit => unit == cards.Resource.GetTrait<UnitCardResourceTrait>()!.UnitDefinition) : null;

    void Reveal(UnitDefinition unit)
    {
        newUnits.Remove(unit);
        isCurrentlyShowingCharacterReveal = true;
        ui.Open(new UnitRevealUiData(unit, () => isCurrentlyShowingCharacterReveal = false));
    }

    void CountRewardsLeft()
    {
        rewardsLeft.SetNumber(left.Count);
        rewardsLeft.Owner.SetActive(left.Count > 0);
    }

    void Invite(string textKey)
    {
        pressToContinue.Content = Loca.GetText(textKey);
        pressToContinue.Owner.SetActive(true);
    }
}
