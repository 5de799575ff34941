using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Leaderboards;
using Quorvel.Rewards;
using Quorvel.SceneObjects;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

/// <summary>A button that unfolds the player's menu: profile, settings, leaderboard.</summary>
sealed class ProfileMenuView : Component
{
    [Authored] OutsideAreaClickDetector outsideAreaClickDetector = null!;
    [Authored] SceneObject burgerMenu = null!;
    [Authored] PlayerPortrait playerPortrait = null!;
    [Authored] Text playerTrophies = null!;
    [Authored] DefaultButton leaderboardButton = null!;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IArenaLadderDataProvider arenaLadder = null!;
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly IPlayerProvider player = null!;
    [Inject] readonly IPveLadderDataProvider pveLadder = null!;

    [AuthoredAction]
    public void ShowMenu()
    {
        burgerMenu.Unfold();
        messageHub.Publish(new UiMessages.UpdateNavigationBar("", HideMenu));
    }

    [AuthoredAction] public void OpenProfile() => Open(UiViews.Catalogue.PlayerProfilePopup);
    [AuthoredAction] public void OpenSettings() => Open(UiViews.Catalogue.SettingsPanel);

    [AuthoredAction]
    public void OpenLeaderboard()
    {
        HideMenu();
        ui.Open(new LeaderBoardUiData(RankingType.Trophies));
    }

    void Open(AssetReferenceUiDefinition view)
    {
        HideMenu();
        ui.OpenUi(view);
    }

    void HideMenu()
    {
        if (!burgerMenu.ActiveSelf)
            return;
        burgerMenu.SetActive(false);
        messageHub.Publish(new UiMessages.UpdateNavigationBar("", null));
    }

    /// <summary>Folds the menu when another screen opens by itself and takes over the back key, without taking the key away from that screen.</summary>
    void OnUpdateNavigationBar(UiMessages.UpdateNavigationBar message)
    {
        if (message.BackAction != HideMenu)
            burgerMenu.SetActive(false);
    }

    protected override void OnEnabled()
    {
        messageHub.Subscribe<UiMessages.UpdateNavigationBar>(OnUpdateNavigationBar, this);
        messageHub.Subscribe<PlayerMessages.PlayerUpdatedMessage>(_ => UpdateUi(), this);
        messageHub.Subscribe<UiAppLoadingMessages.DestroyAppLoadingScreen>(_ => UpdateUi(), this);
        if (!pveLadder.IsPvpUnlocked())
            messageHub.Subscribe<RewardMessages.RewardsCollectionCompleted>(_ => UpdateUi(), this);
        outsideAreaClickDetector.OutsideBackgroundClicked += HideMenu;
        UpdateUi();
    }

    protected override void OnDisabled()
    {
        messageHub.UnsubscribeAll(this);
        outsideAreaClickDetector.OutsideBackgroundClicked -= HideMenu;
        HideMenu();
    }

    public void UpdateUi()
    {
        playerTrophies.SetFormatted("{0}", arenaLadder.GetLadderProgress().CurrentProgress);
        playerPortrait.SetPortrait(player.GetPlayerPortraitId());
        leaderboardButton.SetInteractable(pveLadder.IsPvpUnlocked(), desaturateOnDisable: true);
    }
}
