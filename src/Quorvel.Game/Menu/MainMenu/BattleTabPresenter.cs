using Quorvel.Application;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.ItemAnimation;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

/// <summary>
/// The home screen: the trainer, the deck, and the buttons that lead into battle. <see cref="FlyingGains"/> animates what was won elsewhere, <see
/// cref="HomeNews"/> shows announcements.
/// </summary>
sealed class BattleTabPresenter : UiPresenter
{
    const string Trainer = "hero_trainer";

    [Authored] ArenaAccessButtonView arenaAccessButtonView = null!;
    [Authored] SeasonPassAccessButtonView seasonPassAccessButtonView = null!;
    [Authored] Text playerName = null!;
    [Authored] AnimatedIconView heroIconView = null!;

    /// <summary>Together with the battle's own setup, this determines the opponent, the bot and the battlefield.</summary>
    [Authored] MatchConfig pvpMatchConfig = null!;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly IPlayersDataProvider players = null!;
    [Inject] readonly BattleInitService battles = null!;

    [AuthoredAction] public void SwitchToBattle() => battles.EnterBattle(pvpMatchConfig);
    [AuthoredAction] public void OpenPveMap() => ui.OpenUi(UiViews.Catalogue.PveMap);
    [AuthoredAction] public void OnChangeNameClicked() => ui.OpenUi(UiViews.Catalogue.ChangeDisplayNamePopup);
    [AuthoredAction] public void OnQuickJumpToTrainingRoomButtonClick() => ui.OpenUi(UiViews.Catalogue.TrainingRoomPanel);

    protected override void OnOpened()
    {
        messageHub.Subscribe<GameStateMessages.ChangeStateMessage>(OnChangeState, this);
        messageHub.Subscribe<PlayerMessages.PlayerUpdatedMessage>(_ => ShowPlayerName(), this);
        SetupUiElements();
        heroIconView.LoadAndPlayIllustration(Trainer, Animations.AnimatedIconAnimations.Idle);
    }

    protected override void OnClosed() => messageHub.UnsubscribeAll(this);

    void SetupUiElements()
    {
        ShowPlayerName();
        arenaAccessButtonView.SetupUiElements();
        seasonPassAccessButtonView.SetView();
    }

    void ShowPlayerName() => playerName.Content = Text.Escape(players.GetPlayerDisplayName() ?? "");

    /// <summary>Rewards may have been claimed on a ladder before the player returned.</summary>
    void OnChangeState(GameStateMessages.ChangeStateMessage message)
    {
        if (message.StateEvent == MainMenuStateEvents.SwitchToBattleTabStateEvent)
            SetupUiElements();
    }
}
