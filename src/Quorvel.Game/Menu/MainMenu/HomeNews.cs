using System.Collections;
using Quorvel.Announcements;
using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Decks;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.ItemAnimation;
using Quorvel.Ladders;
using Quorvel.Localization;
using Quorvel.Rewards;
using Quorvel.SeasonPass;
using Quorvel.Simulation;
using Quorvel.TrophyEvents;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

/// <summary>Shows what is new on the home screen, such as tutorials, new heroes, prizes and a new season: one at a time, and only while nothing covers the screen.</summary>
sealed class HomeNews : SubPresenter
{
    /// <summary>With at most five heroes, all of them fit into the deck: there is nothing to swap.</summary>
    const int FewUnits = 5;

    /// <summary>Tried on each visit; each tutorial checks its own conditions.</summary>
    static readonly TutorialKeys[] offeredTutorials =
    [
        TutorialKeys.TrainingRoomTutorial, TutorialKeys.RestoreCastleTutorial, TutorialKeys.QuestTutorial,
        TutorialKeys.GarrisonCollectTutorial, TutorialKeys.CraftingRoomTutorial, TutorialKeys.QuickSpellSwapTutorial,
    ];

    [Authored] ArenaAccessButtonView arena = null!;
    [Authored] RetentionTestSurveyButtonPresenter surveyButton = null!;

    /// <summary>In seconds, so that the last trophy is seen landing before the arena ladder opens by itself.</summary>
    [Authored] float arenaLadderAutomaticOpenDelay = 1;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly ICoroutineService coroutines = null!;
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly IUiRegistry registry = null!;
    [Inject] readonly IFlyingResourceDataProvider flyingResources = null!;
    [Inject] readonly ITutorialService tutorialService = null!;
    [Inject] readonly ITutorialDataProvider tutorials = null!;
    [Inject] readonly IPlayerService playerService = null!;
    [Inject] readonly IPlayersDataProvider players = null!;
    [Inject] readonly IGameDefinitionDataProvider definitions = null!;
    [Inject] readonly IDeckDataProvider deck = null!;
    [Inject] readonly IUnitsDataProvider units = null!;
    [Inject] readonly IArenaLadderDataProvider arenaLadder = null!;
    [Inject] readonly ISeasonPassLadderDataProvider seasonPass = null!;
    [Inject] readonly ISeasonPassService seasonPassService = null!;
    [Inject] readonly ITrophyEventService trophyEvent = null!;
    [Inject] readonly IRewardDataProvider rewards = null!;

    /// <summary>Heroes unlocked while the deck was full, and not offered for a swap yet.</summary>
    readonly List<UnitDefinition> unlockedUnits = [];
    Routine? delayedActions;

    /// <summary>Whether the arena ladder is about to open. All other news waits until the player returns from it.</summary>
    bool isArenaLadderNext;

    /// <summary>The home screen stays until the next one has loaded. A tutorial started meanwhile would lock the player in a screen that lacks what it waits for.</summary>
    bool isLeaving;

    bool IsPopupOpen => registry.IsAnyUiOpenOnLayer(UiLayers.Popups) || registry.IsAnyUiOpenOnLayer(UiLayers.PopupsForeground);

    /// <summary>Whether nothing covers the home screen.</summary>
    bool IsOnTop => IsActiveAndEnabled && !isLeaving && !registry.IsUiOpen(UiViews.Catalogue.PveMap) && !registry.IsAnyUiOver(UiViews.Catalogue.BattleTabPanel)
        && !registry.IsAnyUiOpenOnLayer(UiLayers.Panels) && !IsPopupOpen;

    protected internal override void OnOpened()
    {
        isLeaving = false;
        messageHub.Subscribe<GameStateMessages.ChangeStateMessage>(OnChangeState, this);
        messageHub.Subscribe<UnitMessages.UnitUnlockedMessage>(OnUnitUnlocked, this);
        messageHub.Subscribe<UiMessages.PveMapGainsSeen>(_ => ShowNewUnitUnlockedPopup(), this);
        tutorialService.TryTutorialTrigger(TutorialKeys.ArenaLadderRewardsTutorial);
        InitiateDelayedSetup();
        ui.UiClosed += OnUiClosed;
    }

    protected internal override void OnClosed()
    {
        messageHub.UnsubscribeAll(this);
        ui.UiClosed -= OnUiClosed;
        unlockedUnits.Clear();
    }

    void OnChangeState(GameStateMessages.ChangeStateMessage message)
    {
        isLeaving = message.StateEvent != MainMenuStateEvents.SwitchToBattleTabStateEvent;
        if (!isLeaving)
            InitiateDelayedSetup();
    }

    void OnUiClosed(IUiDefinition view, UiLayerDefinition layer) => InitiateDelayedSetup();

    /// <summary>Opens the arena ladder if it has unclaimed rewards.</summary>
    public void OnTrophiesLanded()
    {
        if (IsPopupOpen || tutorials.IsTutorialRunning())
            return;
        isArenaLadderNext = arenaLadder.HasUnclaimedRewards();
        InitiateDelayedSetup();
        if (isArenaLadderNext)
            coroutines.StartCoroutine(OpenArenaLadderDelayed());
    }

    IEnumerator OpenArenaLadderDelayed()
    {
        yield return Wait.Seconds(arenaLadderAutomaticOpenDelay);
        isArenaLadderNext = false;
        // The ladder would hide what a tutorial started meanwhile needs, or interrupt a player who has left the home screen.
        if (IsOnTop && !tutorials.IsTutorialRunning())
            arena.OpenArenaLadder();
    }

    public void InitiateDelayedSetup()
    {
        StopRoutine(delayedActions);
        if (IsOnTop && !isArenaLadderNext)
            delayedActions = StartRoutine(ExecuteDelayedSetup());
    }

    IEnumerator ExecuteDelayedSetup()
    {
        // OnTrophiesLanded decides what follows.
        if (flyingResources.GetActiveFlyingResourceAmount(ResourceIds.Trophies) > 0)
            yield break;
        yield return Wait.While(flyingResources.HasActiveFlyingResources);
        yield return Wait.EndOfFrame;
        if (!IsOnTop)
            yield break;

        // During a tutorial nobody could close a popup: it waits for the next visit.
        bool hasTutorialStarted = false;
        foreach (var key in offeredTutorials)
            hasTutorialStarted |= tutorialService.TryTutorialTrigger(key);
        if (hasTutorialStarted || tutorials.IsTutorialRunning())
            yield break;

        if (unlockedUnits.Count == 0)
            surveyButton.InitSurveyButton();

        // One at a time: closing it runs this routine again.
        _ = ShowNewUnitUnlockedPopup() || ShowUnfetchedPrize() || ShowEventsIntroPopupIfNeeded() || ShowEndOfContentIfNeeded() || OpenSeasonStartPopupIfNecessary();
    }

    void OnUnitUnlocked(UnitMessages.UnitUnlockedMessage message)
    {
        if (deck.IsDeckFull())
            unlockedUnits.Add(message.UnitDefinition);
    }

    /// <summary>Offers only the rarest new hero; the others can be found in the training room.</summary>
    bool ShowNewUnitUnlockedPopup()
    {
        if (tutorials.IsTutorialRunning() || unlockedUnits.MaxBy(unit => unit.Rarity) is not { } rarest)
            return false;
        unlockedUnits.Clear();
        if (!deck.IsDeckFull() || units.GetUnitsInInventory().Count <= FewUnits || !deck.GetDeck().GetOccupiedSlots().TrueForAll(unit => unit != rarest))
            return false;
        messageHub.Publish(new RetentionTestMessages.PauseSurvey(IsPaused: true));
        ui.Open(new QuickUnitSwapPopupData(rarest));
        return true;
    }

    bool ShowUnfetchedPrize()
    {
        var (prize, newUnits) = trophyEvent.TakeUnfetchedPrize();
        if (prize.Count == 0)
            return false;
        messageHub.Publish(new RewardMessages.ShowReceivedRewardsOverview(
            rewards.GetSummarizedRewards(prize), Loca.GetText(LocaKeys.Features.Events.Trophy_Event)));
        messageHub.Publish(new RewardMessages.RevealUnits(newUnits));
        return true;
    }

    bool ShowEventsIntroPopupIfNeeded()
    {
        if (players.GetOwnPlayer().EventIntroSeen
            || arenaLadder.GetLadderProgress().MaxProgress < definitions.Get<TrophyEventDefinition>(TrophyEventDefinition.Id).UnlockTrophyAmount)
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
        // Nothing announces the next season to players without a pass, but the leaderboard's season ends for them too.
        if (!seasonPass.HasSeasonPassUnlocked() && seasonPass.IsSeasonExpired())
            seasonPassService.RequestSeasonPass(null);

        if (seasonPass.HasSeasonPassUnlocked() && seasonPass.IsSeasonExpired())
            seasonPassService.RequestSeasonPass(OpenNewSeasonStartedPopup);
        else if (seasonPass.HasSeasonPassUnlocked() && seasonPass.GetSeasonIteration() != players.GetOwnPlayer().LastSeenSeasonIteration)
            OpenNewSeasonStartedPopup();
        else
            // Players without a pass never see the season's popup, and others may dismiss it with the back key: both may still have won a prize.
            return seasonPassService.ShowLeftOver();
        return true;
    }

    void OpenNewSeasonStartedPopup()
    {
        seasonPassService.MarkSeasonAsSeen();
        ui.Open(new SeasonPassStartUiData(seasonPass.GetSeasonIteration(), seasonPass.GetSeasonSpriteKeys().Banner));
    }
}
