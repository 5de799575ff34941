using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;
using Quorvel.Rewards;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

/// <summary>Home: the trainer, the deck, and the ways into battle.</summary>
sealed class BattleTabPresenter : UiPresenter
{
    const string Trainer = "hero_trainer";

    [Authored] ArenaAccessButtonView arenaAccessButtonView = null!;
    [Authored] Text playerName = null!;
    [Authored] AnimatedIconView heroIconView = null!;

    /// <summary>Opponent, bot and battlefield come from here and from the battle's own set-up.</summary>
    [Authored] MatchConfig pvpMatchConfig = null!;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly IUiRegistry registry = null!;
    [Inject] readonly IPlayerProvider player = null!;
    [Inject] readonly BattleInitService battles = null!;
    [Inject] readonly LadderClaims claims = null!;

    [AuthoredAction] public void SwitchToBattle() => battles.EnterBattle(pvpMatchConfig);
    [AuthoredAction] public void OpenPveMap() => ui.OpenUi(UiViews.Catalogue.PveMap);
    [AuthoredAction] public void ChangeName() => ui.OpenUi(UiViews.Catalogue.ChangeDisplayNamePopup);
    [AuthoredAction] public void JumpToTrainingRoom() => ui.OpenUi(UiViews.Catalogue.TrainingRoomPanel);

    protected override void OnOpened()
    {
        messageHub.Subscribe<PlayerMessages.PlayerUpdatedMessage>(_ => ShowPlayerName(), this);
        var gained = claims.ClaimAll();
        SetupUiElements();
        heroIconView.LoadAndPlayIllustration(Trainer, Animations.AnimatedIconAnimations.Idle);
        if (gained.Count == 0)
            return;
        ui.OpenUi(UiViews.Catalogue.CollectRewardsPopup, new CollectRewardsPopupUiData("", gained, Callback: null));
        if (registry.IsUiOpen(UiViews.Catalogue.PveMap))
            OpenPveMap();
    }

    protected override void OnClosed() => messageHub.UnsubscribeAll(this);

    void SetupUiElements()
    {
        ShowPlayerName();
        arenaAccessButtonView.SetupUiElements();
    }

    void ShowPlayerName() => playerName.Content = Text.Escape(player.GetPlayerDisplayName() ?? "");
}
