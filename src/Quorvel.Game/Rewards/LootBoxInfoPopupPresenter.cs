using System.Numerics;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Rewards;

/// <summary>Lists the guaranteed and the random contents of a chest.</summary>
public sealed class LootBoxInfoPopupPresenter : UiPresenter<RewardInfoPopupUiData>
{
    const float SlideSeconds = 0.2f;

    /// <summary>Keeps the button on the last card of a full row inside the popup's frame.</summary>
    const float InfoButtonInset = 18;

    [Authored] RectTransform content = null!;
    [Authored] Image chest = null!;
    [Authored] Text headerItemName = null!;
    [Authored] SceneObject allOfThese = null!;
    [Authored] RowList cards = null!;

    /// <summary>Lies on the card of the random reward, and shows its chances.</summary>
    [Authored] RectTransform infoButton = null!;

    /// <summary>The possible results of the random reward, with their chances.</summary>
    [Authored] SceneObject chancesView = null!;
    [Authored] RowList chances = null!;

    /// <summary>Replaced with the video button if the player must watch a video to get the chest.</summary>
    [Authored] SceneObject continueButton = null!;
    [Authored] DefaultButton watchAdButton = null!;
    [Authored] Text watchAdButtonText = null!;
    [Authored(From = Search.Children)] CloseUiOnTapBackground background = null!;

    [Inject] readonly IUiService ui = null!;
    [Inject] readonly CollectableLooks looks = null!;

    bool? isVideoLoaded;

    protected override void OnSetInitialData()
    {
        var hasVideo = UiData.WatchAdButton is not null;
        continueButton.SetActive(!hasVideo);
        watchAdButton.Owner.SetActive(hasVideo);
        isVideoLoaded = null;
        ShowVideoState();

        var look = looks.Of(UiData.Reward!);
        chest.Sprite = look.Icon;
        headerItemName.Content = look.Title;

        // Cards first, then resources, then the random reward. Anything else, such as an unlocked feature, has no card here.
        IReward[] rewards = UiData.Reward is LootContainerReward container
            ? [.. container.GetRewards().Where(reward => IsCard(reward) || reward is ResourceReward or RandomReward)
                .OrderBy(reward => reward is RandomReward ? 2 : IsCard(reward) ? 0 : 1)]
            : [UiData.Reward!];
        allOfThese.SetActive(rewards.Length > 1);
        var random = rewards.OfType<RandomReward>().LastOrDefault(reward => reward.CanBePicked);
        RectTransform? surprise = null;
        cards.Show<CollectableView, IReward>(rewards, (card, reward) =>
        {
            card.ShowReward(reward);
            card.OnCollectableClicked = _ => OnCardClicked(reward);
            if (reward == random)
                surprise = card.Rect;
        });

        // A random reward without a chest consists only of its chances.
        chancesView.SetActive(random is not null && random == UiData.Reward);
        infoButton.Owner.SetActive(random is not null && random != UiData.Reward);
        if (random is not null)
            chances.Show<RewardChanceView, (IReward Reward, int Chance)>(random.GetRewardsWithChances(), (row, chance) => row.SetData(looks.Of(chance.Reward), chance.Chance));
        Layout.Rebuild(content);
        if (surprise is null)
            return;
        infoButton.LocalPosition = surprise.LocalPosition + new Vector3(surprise.Rect.Max - new Vector2(InfoButtonInset), 0);
        infoButton.SetAsLast();
    }

    [AuthoredAction]
    public void ShowChances()
    {
        if (chancesView.ActiveSelf)
            return;
        var (place, height) = (content.AnchoredPosition, content.Rect.Height);
        chancesView.SetActive(true);
        Layout.Rebuild(content);
        // The popup stays centred, so its upper half slides up to make room.
        content.TweenAnchored(place, SlideSeconds).From(place - new Vector2(0, (content.Rect.Height - height) / 2)).Unscaled();
    }

    protected override void OnUpdate(float dt) => ShowVideoState();

    /// <summary>While the video is loading, a tap beside the popup doesn't close it.</summary>
    void ShowVideoState()
    {
        var isLoaded = UiData?.IsVideoLoaded?.Invoke() ?? false;
        if (isLoaded == isVideoLoaded)
            return;
        isVideoLoaded = isLoaded;
        background.Enabled = isLoaded || UiData?.WatchAdButton is null;
        watchAdButton.SetInteractable(isLoaded, desaturateOnDisable: true);
        watchAdButtonText.Content = Loca.GetText(isLoaded ? LocaKeys.Base.VideoReward.Watch : LocaKeys.Base.VideoReward.Loading);
    }

    [AuthoredAction]
    public void WatchAd()
    {
        Close();
        UiData.WatchAdButton!();
    }

    static bool IsCard(IReward reward) => reward is RandomCardReward or SpellReward || RewardHelpers.IsUnitReward(reward);

    void OnCardClicked(IReward reward)
    {
        if (reward is RandomCardReward cardReward)
            ui.Open(new RandomCardRewardInfoPopupData(cardReward));
    }
}

/// <summary>A possible reward and its chance.</summary>
public sealed class RewardChanceView : Component
{
    [Authored] Image resourceIcon = null!;
    [Authored] Text amountText = null!;
    [Authored] Text chanceText = null!;

    public void SetData(CollectableLook look, int chance)
    {
        resourceIcon.Sprite = look.Icon;
        amountText.Content = look.Amount;
        chanceText.Content = NumberLocalization.ToPercentage(chance);
    }
}
