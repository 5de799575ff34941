using System.Collections;
using Quorvel.Application;
using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;
using Quorvel.Units;

namespace Quorvel.Rewards;

/// <summary>The rewards from a chest, and the name of the chest's art.</summary>
/// <param name="NewUnits">Determined when the chest is granted: a queued chest opens later, when the next one may have added cards.</param>
public sealed record LootBoxOpeningUiData(IReadOnlyList<IReward> Rewards, string AssetName, IReadOnlyList<UnitDefinition> NewUnits) : IUiData<LootBoxOpeningUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.LootBoxOpeningPanel;
    public static LootBoxOpeningUiData Sample => new([SampleRewards.Gold, SampleRewards.Cards, SampleRewards.Gems], "silverChest", []);
}

/// <summary>Shows a chest that opens on a tap, then reveals its rewards card by card.</summary>
public sealed class LootBoxOpeningPresenter : UiPresenter<LootBoxOpeningUiData>
{
    [Authored] LootBoxChestView chestView = null!;
    [Authored] CardDetailedView card = null!;
    [Authored] NotificationBubbleView rewardsLeft = null!;
    [Authored] Text pressToContinue = null!;
    [Authored] SceneObject skipOpeningButton = null!;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly ICoroutineService coroutines = null!;
    [Inject] readonly IAudioService audio = null!;
    [Inject] readonly AudioAssetCatalogue sounds = null!;

    readonly List<IReward> left = [];
    IReadOnlyList<IReward> all = [];

    /// <summary>New heroes in this chest that have not been revealed yet.</summary>
    List<UnitDefinition> newUnits = [];
    bool isCurrentlyShowingCharacterReveal;

    /// <summary>The running animation, which blocks taps.</summary>
    Routine? scene;

    protected override void OnSetInitialData()
    {
        // New heroes come first: they matter most to players.
        newUnits = [.. UiData.NewUnits];
        all = [.. UiData.Rewards.OrderByDescending(reward => GetNewUnit(reward) is not null)];
        left.Clear();
        left.AddRange(all);
        isCurrentlyShowingCharacterReveal = false;
        chestView.Init(UiData.AssetName);
        card.Owner.SetActive(false);
        skipOpeningButton.SetActive(true);
        CountRewardsLeft();
        Invite(LocaKeys.Features.LootboxOpeningPopup.TapToOpen);
        // The overview replaces this panel. While it is being loaded, the screen behind both would be visible.
        coroutines.StartCoroutine(ui.PreloadUi(UiViews.Catalogue.LootBoxOpeningOverviewPanel));
    }

    protected override void OnClosing() => StopRoutine(scene);

    /// <summary>Always shows the overview of the rewards, even if the player skipped their cards; its closing completes the collection.</summary>
    void End()
    {
        // Keep the list: closing opens the next queued chest immediately, and the overview of this one must appear on top of it.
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

    /// <summary>Skips the remaining cards, but not the reveals of new heroes.</summary>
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
            audio.PlaySoundEffect(sounds.Reward_LootBoxOpening);
        }
        else
        {
            yield return chestView.Open();
        }

        // Remove the reward only after its animation: if the player skips it, a new hero must still be revealed.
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
