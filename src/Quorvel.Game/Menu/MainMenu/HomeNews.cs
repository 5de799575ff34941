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

/// <summary>
/// What there is to tell the player at home: lessons, new heroes, a prize, a new season. One thing after the other, and only while he has
/// nothing else before him.
/// </summary>
sealed class HomeNews : SubPresenter
{
    /// <summary>With at most five heroes the deck holds them all: there is nothing to swap.</summary>
    const int FewUnits = 5;

    /// <summary>Offered at each visit; their own conditions decide.</summary>
    static readonly TutorialKeys[] offeredTutorials =
    [
        TutorialKeys.TrainingRoomTutorial, TutorialKeys.RestoreCastleTutorial, TutorialKeys.QuestTutorial,
        TutorialKeys.GarrisonCollectTutorial, TutorialKeys.CraftingRoomTutorial, TutorialKeys.QuickSpellSwapTutorial,
    ];

    [Authored] ArenaAccessButtonView arena = null!;
    [Authored] RetentionTestSurveyButtonPresenter surveyButton = null!;

    /// <summary>Seconds for the last cup to be seen before the ladder opens by itself.</summary>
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

    /// <summary>Heroes who came while the deck was full, and have not been offered a place yet.</summary>
    readonly List<UnitDefinition> unlockedUnits = [];
    Routine? delayedActions;

    /// <summary>Whatever else is to be told waits until the player comes back from there.</summary>
    bool isArenaLadderNext;

    bool IsPopupOpen => registry.IsAnyUiOpenOnLayer(UiLayers.Popups) || registry.IsAnyUiOpenOnLayer(UiLayers.PopupsForeground);

    /// <summary>Nothing lies over the home screen.</summary>
    bool IsOnTop => IsActiveAndEnabled && !registry.IsUiOpen(UiViews.Catalogue.PveMap) && !registry.IsAnyUiOver(UiViews.Catalogue.BattleTabPanel)
        && !registry.IsAnyUiOpenOnLayer(UiLayers.Panels) && !IsPopupOpen;

    protected internal override void OnOpened()
    {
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
        if (message.StateEvent == MainMenuStateEvents.SwitchToBattleTabStateEvent)
            InitiateDelayedSetup();
    }

    void OnUiClosed(IUiDefinition view, UiLayerDefinition layer) => InitiateDelayedSetup();

    /// <summary>When there is something to fetch on the arena's road, it opens by itself.</summary>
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
        // A lesson that has begun in the meantime needs what the ladder would hide, and so does a player who has gone elsewhere.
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

        if (unlockedUnits.Count == 0)
            surveyButton.InitSurveyButton();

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
        messageHub.Publish(new RetentionTestMessages.PauseSurvey(IsPaused: true));
        ui.Open(new QuickUnitSwapPopupData(rarest));
        return true;
    }

    bool ShowUnfetchedPrize()
    {
        if (trophyEvent.TakeUnfetchedPrize() is not { Count: > 0 } prize)
            return false;
        messageHub.Publish(new RewardMessages.ShowReceivedRewardsOverview(
            rewards.GetSummarizedRewards(prize), Loca.GetText(LocaKeys.Features.Events.Trophy_Event)));
        messageHub.Publish(new RewardMessages.ShowNewUnits(prize));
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
        if (seasonPass.HasSeasonPassUnlocked() && seasonPass.IsSeasonExpired())
            seasonPassService.RequestSeasonPass(OpenNewSeasonStartedPopup);
        else if (seasonPass.HasSeasonPassUnlocked() && seasonPass.GetSeasonIteration() != players.GetOwnPlayer().LastSeenSeasonIteration)
            OpenNewSeasonStartedPopup();
        else
            // Players without a pass see no announcement of a season, and the back key puts it away: both may have won a prize all the same.
            return seasonPassService.ShowLeftOver();
        return true;
    }

    void OpenNewSeasonStartedPopup()
    {
        seasonPassService.MarkSeasonAsSeen();
        ui.Open(new SeasonPassStartUiData(seasonPass.GetSeasonIteration(), seasonPass.GetSeasonSpriteKeys().Banner));
    }
}
