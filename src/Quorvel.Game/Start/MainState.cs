using Quorvel.Application;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.GameStates;
using Quorvel.Ladders;
using Quorvel.MainMenu;
using Quorvel.Performance;
using Quorvel.Simulation;
using Quorvel.StateCharts;
using Quorvel.TutorialScenes;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.Start;

/// <summary>Runs one context at a time. When it has unloaded, the context requested last is entered.</summary>
sealed class MainState(
    StateFactory stateFactory,
    GameStateChartModel model,
    IMessageHubService messageHubService,
    IUiService uiService,
    ICoroutineService coroutineService,
    IResourcesDataProvider resources,
    ITutorialDataProvider tutorials,
    ICheckpointService checkpointService,
    IPveLadderDataProvider pveLadder,
    ITutorialService? tutorialService) : ANestedStateChartState
{
    /// <summary>Players reach this ladder step by completing the first battle.</summary>
    const int FirstStepToReach = 1;

    public override void SetupStateChart(IStateChartEditor editor)
    {
        var mainMenu = StateChartHelper.AddState(stateFactory.Create<MainMenuContextState>(), editor);
        var battle = StateChartHelper.AddState(stateFactory.Create<BattleContextState>(), editor);
        var firstBattle = StateChartHelper.AddState(stateFactory.Create<FirstPvEBattleSetupState>(), editor);
        var intro = StateChartHelper.AddState(stateFactory.Create<TutorialIntroContextState>(), editor);
        var selector = editor.State();
        selector.Entry(SetTutorialContext);
        var choice = editor.Choice("StateSwitchChoice");

        editor.Initial().Transition().Target(selector).Effect(FinishStartup);
        selector.Transition().Target(choice);
        Offer(GameContext.MainMenu, mainMenu);
        Offer(GameContext.Battle, battle);
        Offer(GameContext.Intro, intro);
        Offer(GameContext.FirstBattle, firstBattle);
        firstBattle.Transition().Target(battle);
        mainMenu.Transition().Target(choice);
        battle.Transition().Target(choice);
        intro.Transition().Target(choice);

        void Offer(GameContext context, IStateChartVertexEditor state) => choice.Transition()
            .Condition(() => model.TargetContext == context)
            .Effect(() => model.ActiveGameContextState = context)
            .Target(state);
    }

    void FinishStartup()
    {
        PerformanceTracker.FinishTracking("startup");
        checkpointService.Checkpoint("StartupFinished");
    }

    protected override void OnEntry()
    {
        CoreLogger.Log(LoggerGame.Game_Boot, "Boot complete enter MainState");
        coroutineService.StartCoroutine(uiService.PreloadUi(UiViews.Catalogue.TutorialInputBlocker));
        messageHubService.Subscribe<GameStateMessages.ChangeStateMessage>(OnChangeStateMessage, this);
        messageHubService.Publish(new GameStateMessages.MainGameStateEnteredMessage());
    }

    protected override void OnExit() => messageHubService.UnsubscribeAll(this);

    void SetTutorialContext() => model.TargetContext =
        FirstPvEBattleSetupState.AskedForBattle is not null ? GameContext.FirstBattle :
        !tutorials.IsTutorialFinished(TutorialKeys.IntroCutscene) ? GameContext.Intro
        : HasInitialLadderStepCompleted() || tutorialService is { SkipTutorial: true } ? GameContext.MainMenu
        : GameContext.FirstBattle;

    bool HasInitialLadderStepCompleted()
    {
        var steps = pveLadder.GetLadderDefinition().SortedSteps;
        return steps.Count > FirstStepToReach && resources.GetResourceAmount(ResourceIds.PveTokens) >= steps[FirstStepToReach].RequiredResourceAmount;
    }

    void OnChangeStateMessage(GameStateMessages.ChangeStateMessage message) =>
        model.TargetContext = GameStateEvents.GetContextForEvent(message.StateEvent) ?? model.TargetContext;
}
