using System.Collections;
using Quorvel.Announcements;
using Quorvel.Application;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Decks;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.ItemAnimation;
using Quorvel.Ladders;
using Quorvel.Rewards;
using Quorvel.SeasonPass;
using Quorvel.Simulation;
using Quorvel.TrophyEvents;
using Quorvel.Tutorials;
using Quorvel.Ui;
using TargetId = Quorvel.ItemAnimation.TargetId;

namespace Quorvel.MainMenu;

/// <summary>
/// Home: the trainer, the deck, and the ways into battle. What the player has won elsewhere flies into its place here; then comes what there
/// is to tell him, one thing after the other.
/// </summary>
sealed class BattleTabPresenter : UiPresenter, IMailBoxHandler
{
    const string Trainer = "hero_trainer", TrophyEvent = "trophy_event";

    /// <summary>Whoever has no more has them all in his deck.</summary>
    const int FewUnits = 5;

    /// <summary>Offered at each visit; their own conditions decide.</summary>
    static readonly TutorialKeys[] offeredTutorials =
    [
        TutorialKeys.TrainingRoomTutorial, TutorialKeys.RestoreCastleTutorial, TutorialKeys.QuestTutorial,
        TutorialKeys.GarrisonCollectTutorial, TutorialKeys.CraftingRoomTutorial, TutorialKeys.QuickSpellSwapTutorial,
    ];

    [Authored] ProfileMenuView profileMenuView = null!;
    [Authored] ArenaAccessButtonView arenaAccessButtonView = null!;
    [Authored] SeasonPassAccessButtonView seasonPassAccessButtonView = null!;
    [Authored] Text playerName = null!;
    [Authored] AnimatedIconView heroIconView = null!;

    /// <summary>From where gains fly that have no place of their own.</summary>
    [Authored] Transform flyingResourceStartPoint = null!;

    /// <summary>Seconds for the last cup to be seen before the ladder opens by itself.</summary>
    [Authored] float arenaLadderAutomaticOpenDelay = 1;

    /// <summary>Opponent, bot and battlefield come from here and from the battle's own set-up.</summary>
    [Authored] MatchConfig pvpMatchConfig = null!;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IMailBoxService mailBox = null!;
    [Inject] readonly ICoroutineService coroutines = null!;
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly IUiRegistry registry = null!;
    [Inject] readonly IFlyingResourceDataProvider flyingResources = null!;
    [Inject] readonly ITutorialService tutorialService = null!;
    [Inject] readonly ITutorialDataProvider tutorials = null!;
    [Inject] readonly IPlayerService playerService = null!;
    [Inject] readonly IPlayersDataProvider players = null!;
    [Inject] readonly IGameDefinitionDataProvider definitions = null!;
    [Inject] readonly BattleInitService battles = null!;
    [Inject] readonly IDeckDataProvider deck = null!;
    [Inject] readonly IUnitsDataProvider units = null!;
    [Inject] readonly IArenaLadderDataProvider arenaLadder = null!;
    [Inject] readonly ISeasonPassLadderDataProvider seasonPass = null!;
    [Inject] readonly ISeasonPassService seasonPassService = null!;
    [Inject] readonly ITrophyEventService trophyEvent = null!;
    [Inject] readonly IRewardDataProvider rewards = null!;

    /// <summary>Who came while the deck was full, and has not been announced yet.</summary>
    readonly List<UnitDefinition> unlockedUnits = [];
    Routine? delayedActions;

    public string MailBoxId => typeof(BattleTabPresenter).FullName!;

    bool IsPopupOpen => registry.IsAnyUiOpenOnLayer(UiLayers.Popups) || registry.IsAnyUiOpenOnLayer(UiLayers.PopupsForeground);

    bool IsOnTop => IsActiveAndEnabled && !registry.IsUiOpen(UiViews.Catalogue.PveMap) && !registry.IsAnyUiOver(UiViews.Catalogue.BattleTabPanel)
        && !registry.IsAnyUiOpenOnLayer(UiLayers.Panels) && !IsPopupOpen;

    [AuthoredAction] public void SwitchToBattle() => battles.EnterBattle(pvpMatchConfig);
    [AuthoredAction] public void OpenPveMap() => ui.OpenUi(UiViews.Catalogue.PveMap);
    [AuthoredAction] public void ChangeName() => ui.OpenUi(UiViews.Catalogue.ChangeDisplayNamePopup);
    [AuthoredAction] public void JumpToTrainingRoom() => ui.OpenUi(UiViews.Catalogue.TrainingRoomPanel);

    protected override void OnOpened()
    {
        messageHub.Subscribe<GameStateMessages.ChangeStateMessage>(OnChangeState, this);
        messageHub.Subscribe<PlayerMessages.PlayerUpdatedMessage>(_ => ShowPlayerName(), this);
        messageHub.Subscribe<ResourceMessages.ResourceUpdatedMessage>(OnResourceUpdated, this);
        messageHub.Subscribe<UnitMessages.UnitUnlockedMessage>(OnUnitUnlocked, this);
        SetupUiElements();
        mailBox.RegisterMailBoxHandler<ResourceChangedMail>(this);
        ShowResourceChanges(setsBarsBack: true);
        heroIconView.LoadAndPlayIllustration(Trainer, Animations.AnimatedIconAnimations.Idle);
        tutorialService.TryTutorialTrigger(TutorialKeys.ArenaLadderRewardsTutorial);
        InitiateDelayedSetup();
        ui.UiClosed += OnUiClosed;
    }

    protected override void OnClosed()
    {
        messageHub.UnsubscribeAll(this);
        ui.UiClosed -= OnUiClosed;
        unlockedUnits.Clear();
    }

    void SetupUiElements()
    {
        ShowPlayerName();
        arenaAccessButtonView.SetupUiElements();
        seasonPassAccessButtonView.SetView();
    }

    void ShowPlayerName() => playerName.Content = Text.Escape(players.GetPlayerDisplayName() ?? "");

    /// <summary>While the player is on his way to somewhere else nothing flies: it waits in the mailbox until he is back.</summary>
    void OnChangeState(GameStateMessages.ChangeStateMessage message)
    {
        if (message.StateEvent != MainMenuStateEvents.SwitchToBattleTabStateEvent)
        {
            messageHub.Unsubscribe<ResourceMessages.ResourceUpdatedMessage>(OnResourceUpdated, this);
            return;
        }

        SetupUiElements();
        messageHub.Subscribe<ResourceMessages.ResourceUpdatedMessage>(OnResourceUpdated, this);
        InitiateDelayedSetup();
    }

    // ------------------------------------------------------------------ gains

    void OnResourceUpdated(ResourceMessages.ResourceUpdatedMessage message) => ShowResourceChanges(setsBarsBack: false);

    /// <param name="setsBarsBack">The bars know the gains already: they go back by them, and count up again as the icons land.</param>
    void ShowResourceChanges(bool setsBarsBack)
    {
        foreach (var mail in mailBox.CollectMails<ResourceChangedMail>(this))
        {
            long change = mail.Resource.Amount;
            if (mail.Resource.DefinitionId == ResourceIds.Trophies)
            {
                if (setsBarsBack && change > 0)
                    arenaAccessButtonView.ModifyLadderProgress(-change);
                Fly(mail.Resource, arenaAccessButtonView.TrophyFlyTarget.TargetId, OnFlyingTrophiesFinished);
            }
            else if (mail.Resource.DefinitionId == ResourceIds.SeasonPassTokens)
            {
                if (setsBarsBack)
                    seasonPassAccessButtonView.ModifyProgress(-change);
                Fly(mail.Resource, seasonPassAccessButtonView.TargetId, OnFlyingSeasonPassIconsFinished);
            }
        }
    }

    void Fly(ResourceVO gain, TargetId target, Action<string, bool> onFinished) => messageHub.Publish(new FlyingResourceMessages.ShowFlyingResource(
        gain.Definition, new FlyingResourceOrigin(flyingResourceStartPoint.Position), target, ResourceValue: 1, gain.Amount, onFinished));

    void OnFlyingTrophiesFinished(string definitionId, bool arrived)
    {
        if (!arrived || flyingResources.GetActiveFlyingResourceAmount(ResourceIds.Trophies) > 0)
            return;
        if (!IsPopupOpen && !tutorials.IsTutorialRunning())
        {
            if (arenaLadder.HasUnclaimedRewards())
                coroutines.StartCoroutine(OpenArenaLadderDelayed());
            else
                InitiateDelayedSetup();
        }

        profileMenuView.UpdateUi();
        arenaAccessButtonView.SetupUiElements();
    }

    IEnumerator OpenArenaLadderDelayed()
    {
        yield return Wait.Seconds(arenaLadderAutomaticOpenDelay);
        // A lesson that has begun in the meantime needs what the ladder would hide, and so does a player who has gone elsewhere.
        if (IsOnTop && !tutorials.IsTutorialRunning())
            arenaAccessButtonView.OpenArenaLadder();
    }

    void OnFlyingSeasonPassIconsFinished(string definitionId, bool arrived)
    {
        if (!arrived || flyingResources.GetActiveFlyingResourceAmount(ResourceIds.SeasonPassTokens) > 0)
            return;
        seasonPassAccessButtonView.SetView();
        InitiateDelayedSetup();
    }

    // ------------------------------------------------------------------ what there is to tell

    void OnUiClosed(IUiDefinition view, UiLayerDefinition layer)
    {
        // On the map a newcomer is offered a seat at once, but first he makes his entrance, and a new difficulty is told.
        if (registry.IsUiOpen(UiViews.Catalogue.PveMap)
            && (view == UiViews.Catalogue.UnitRevealPopup || view == UiViews.Catalogue.UnlockCollectablePopup || view == UiViews.Catalogue.UnlockDifficultyUI))
        {
            if (!registry.IsUiOpen(UiViews.Catalogue.UnlockDifficultyUI))
                ShowNewUnitUnlockedPopup();
        }
        else
            InitiateDelayedSetup();
    }

    void InitiateDelayedSetup()
    {
        StopRoutine(delayedActions);
        if (IsOnTop)
            delayedActions = StartRoutine(ExecuteDelayedSetup());
    }

    IEnumerator ExecuteDelayedSetup()
    {
        // Once they have landed, trophies decide themselves what comes next.
        if (flyingResources.GetActiveFlyingResourceAmount(ResourceIds.Trophies) > 0)
            yield break;
        yield return Wait.While(flyingResources.HasActiveFlyingResources);
        yield return Wait.EndOfFrame;
        if (!IsOnTop)
            yield break;

        // Under a tutorial nobody could close what opens now: it waits for the next visit.
        bool hasTutorialStarted = false;
        foreach (var key in offeredTutorials)
            hasTutorialStarted |= tutorialService.TryTutorialTrigger(key);
        if (hasTutorialStarted || tutorials.IsTutorialRunning())
            yield break;

        // One at a time: when it closes, this begins anew.
        _ = ShowNewUnitUnlockedPopup() || ShowUnfetchedPrize() || ShowEventsIntroPopupIfNeeded() || ShowEndOfContentIfNeeded() || OpenSeasonStartPopupIfNecessary();
    }

    void OnUnitUnlocked(UnitMessages.UnitUnlockedMessage message)
    {
        if (deck.IsDeckFull())
            unlockedUnits.Add(message.UnitDefinition);
    }

    /// <summary>Only the rarest: the others are found in the training room.</summary>
    bool ShowNewUnitUnlockedPopup()
    {
        if (tutorials.IsTutorialRunning() || unlockedUnits.MaxBy(unit => unit.Rarity) is not { } rarest)
            return false;
        unlockedUnits.Clear();
        if (!deck.IsDeckFull() || units.GetUnitsInInventory().Count <= FewUnits || !deck.GetDeck().GetOccupiedSlots().TrueForAll(unit => unit != rarest))
            return false;
        ui.Open(new QuickUnitSwapPopupData(rarest));
        return true;
    }

    bool ShowUnfetchedPrize()
    {
        if (trophyEvent.TakeUnfetchedPrize() is not { Count: > 0 } prize)
            return false;
        messageHub.Publish(new RewardMessages.ShowReceivedRewardsOverview(rewards.GetSummarizedRewards(prize)));
        return true;
    }

    bool ShowEventsIntroPopupIfNeeded()
    {
        if (players.GetOwnPlayer().EventIntroSeen
            || arenaLadder.GetLadderProgress().MaxProgress < definitions.Get<TrophyEventDefinition>(TrophyEvent).UnlockTrophyAmount)
            return false;
        ui.OpenUi(UiViews.Catalogue.EventsIntroPopup);
        playerService.MarkEventScreenSeen(true);
        return true;
    }

    bool ShowEndOfContentIfNeeded()
    {
        if (players.GetOwnPlayer().EndOfContentSeen || !arenaLadder.HasReachedLastLadderStep(arenaLadder.GetLadderProgress().MaxProgress))
            return false;
        ui.OpenUi(UiViews.Catalogue.EndOfContentPopup);
        playerService.MarkEndOfContentSeen(true);
        return true;
    }

    bool OpenSeasonStartPopupIfNecessary()
    {
        if (!seasonPass.HasSeasonPassUnlocked())
            return false;
        if (seasonPass.IsSeasonExpired())
            seasonPassService.RequestSeasonPass(OpenNewSeasonStartedPopup);
        else if (seasonPass.GetSeasonIteration() != players.GetOwnPlayer().LastSeenSeasonIteration)
            OpenNewSeasonStartedPopup();
        else
            return false;
        return true;
    }

    void OpenNewSeasonStartedPopup()
    {
        seasonPassService.MarkSeasonAsSeen();
        ui.Open(new SeasonPassStartUiData(seasonPass.GetSeasonIteration(), seasonPass.GetSeasonSpriteKeys().Banner));
    }
}
