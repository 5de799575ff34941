using System.Collections;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Graphics;
using Quorvel.InputRestrictions;
using Quorvel.Simulation;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>
/// Loads a tutorial's scene and runs its steps, while the player can only use what they allow. All restrictions are lifted at the end, however the
/// tutorial ends.
/// </summary>
sealed class TutorialService : ITutorialService, IInitializable, IDisposable
{
    static readonly LocalLogger logger = new(LoggerGame.Game_Tutorial);

    readonly ICoroutineService coroutineService;
    readonly IMessageHubService messageHub;
    readonly IUiService uiService;
    readonly IInputRestrictionService inputRestriction;
    readonly InputRestrictionModel inputRestrictionModel;
    readonly ITutorialSceneObjectRegistry registry;
    readonly TutorialModel model;
    readonly IAssetLoader assetLoader;
    readonly Dictionary<TutorialKeys, ITutorialKeyHandler> keyHandlers;

    readonly List<TutorialStep> tutorialSteps = [];
    Routine? stepsRoutine, currentStepRoutine;

    /// <summary>The path of the scene with the steps. Empty if there is none, or if another class unloads it.</summary>
    string activeScenePath = "";

    bool isTutorialLoading, stopTutorialPending;

    /// <summary>Remembers a pause made by the tutorial. Other pauses must not be lifted when it is aborted.</summary>
    bool isBattlePaused;

    /// <summary>
    /// Tutorials that could not start. They are only tried again after a change of screen: the home screen would do so at once, and each attempt blocks
    /// all input.
    /// </summary>
    readonly HashSet<TutorialKeys> failedToStart = [];

    public TutorialService(
        ICoroutineService coroutineService,
        IMessageHubService messageHub,
        IUiService uiService,
        IInputRestrictionService inputRestriction,
        InputRestrictionModel inputRestrictionModel,
        ITutorialSceneObjectRegistry registry,
        TutorialModel model,
        IAssetLoader assetLoader,
        IReadOnlyList<ITutorialKeyHandler> handlers)
    {
        (this.coroutineService, this.messageHub, this.uiService) = (coroutineService, messageHub, uiService);
        (this.inputRestriction, this.inputRestrictionModel) = (inputRestriction, inputRestrictionModel);
        (this.registry, this.model, this.assetLoader) = (registry, model, assetLoader);
        keyHandlers = handlers.ToDictionary(handler => handler.GetTutorialKey());
    }

    public string CurrentTutorialName { get; private set; } = "";
    public string CurrentStepName { get; private set; } = "";
    public int CurrentStepId { get; private set; }
    public TutorialStep? CurrentTutorialStep { get; private set; }
    public int CurrentTutorialStepIndex { get; private set; }
    public bool SkipTutorial { get; set; }

    public void Initialize()
    {
        messageHub.Subscribe<AlertMessages.ShowAlertMessage>(_ => OnAlert(), this);
        messageHub.Subscribe<AlertMessages.ShowErrorMessage>(_ => OnAlert(), this);
        messageHub.Subscribe<GameStateMessages.ChangeStateMessage>(_ => failedToStart.Clear(), this);
        messageHub.Subscribe<BattleMessages.PauseBattleMessage>(
            message => isBattlePaused = message.IsPaused && CurrentTutorialStep is PauseBattleStep, this);
    }

    public void Dispose()
    {
        messageHub.UnsubscribeAll(this);
        CustomTouchInput.BlockMultiTouchEnabling = false; // the game may be reloaded during a tutorial
    }

    // ------------------------------------------------------------------ progress

    public void UpdateTutorialStates(Dictionary<TutorialKeys, bool> finished)
    {
        model.Initialize(finished);
        if (!SkipTutorial)
            return;
        foreach (var key in Enum.GetValues<TutorialKeys>())
            model.SetTutorialFinished(key, true);
    }

    public void ResetTutorial(TutorialKeys key) => SetTutorialFinished(key, false);
    public void SetTutorialFinished(TutorialKeys key, bool isFinished) => model.SetTutorialFinished(key, isFinished);
    public void SetActiveTutorialFinished() => SetTutorialFinished(model.ActiveTutorial, true);
    public void SaveUiElementVisibility(string key, bool visible) => model.UiElementVisibility[key] = visible;

    // ------------------------------------------------------------------ start

    public bool TryTutorialTrigger(TutorialKeys key)
    {
        if (key == TutorialKeys.None)
            return false;
        bool canStart = CanStart(key);
        logger.Verbose($"TryTutorialTrigger \"{key}\" --> CanBeTriggered: {canStart}");
        if (canStart)
            LoadAndStartTutorial(key);
        return canStart;
    }

    bool CanStart(TutorialKeys key) =>
        !model.IsTutorialRunning && !model.IsTutorialFinished(key) && !failedToStart.Contains(key)
        && keyHandlers.TryGetValue(key, out var handler) && handler.IsTriggerEnabled();

    public void LoadAndStartTutorial(TutorialKeys key)
    {
        logger.Log($"LoadAndStartTutorial: \"{key}\"");
        if (model.IsTutorialRunning)
            return;
        model.ActiveTutorial = key;
        model.IsTutorialRunning = true;
        uiService.OpenUi(UiViews.Catalogue.TutorialInputBlocker);
        inputRestriction.RestrictAll();
        coroutineService.StartCoroutine(LoadTutorial(key, () => StartTutorial(key)));
    }

    public bool TryStartOrResumeTutorial() => Array.Exists(Enum.GetValues<TutorialKeys>(), TryTutorialTrigger);

    public IEnumerator TryStartOrResumeTutorialAsync()
    {
        logger.Log("Attempt to start or resume a tutorial");
        foreach (var key in Enum.GetValues<TutorialKeys>())
        {
            if (!CanStart(key))
                continue;
            yield return LoadTutorial(key, () => StartTutorial(key));
            yield break;
        }
    }

    IEnumerator LoadTutorial(TutorialKeys key, Action whenLoaded)
    {
        if (!keyHandlers.TryGetValue(key, out var handler))
            throw new ArgumentOutOfRangeException("tutorial", key, "The tutorial has no handler.");
        var path = handler.GetTutorialConfigScenePath();
        isTutorialLoading = true;
        yield return assetLoader.LoadScene(path, SceneLoadMode.Additive);
        isTutorialLoading = false;
        if (!assetLoader.IsAssetLoaded(path))
        {
            logger.Error($"The scene of {key} could not be loaded; the game continues without it.");
            failedToStart.Add(key);
            AbandonStart();
            yield break;
        }
        logger.Log($"{key} configuration scene loaded");
        UpdateActiveTutorialScene(path);
        whenLoaded();
    }

    public void UpdateActiveTutorialScene(string path) => activeScenePath = path;
    public void ResetActiveTutorialScene() => activeScenePath = "";

    public void StartTutorial(TutorialKeys key)
    {
        (CurrentTutorialName, CurrentStepName, CurrentStepId) = (key.ToString(), "", 0);
        if (stopTutorialPending || model.IsTutorialFinished(key))
        {
            AbandonStart();
            return;
        }
        if (stepsRoutine is { IsRunning: true })
        {
            logger.Error("ParallelTutorialException");
            StopSteps();
        }

        model.ActiveTutorial = key;
        CollectSteps();
        PrepareStepsFromResumePoint();
        if (!IsSolvable(key))
        {
            failedToStart.Add(key);
            StopAndFinishTutorial(false, true);
            return;
        }
        model.IsTutorialRunning = true;
        logger.Log($"{key} started");
        CustomTouchInput.BlockMultiTouchEnabling = true;
        inputRestrictionModel.SetRestrictionsEnabled(true);
        stepsRoutine = coroutineService.StartCoroutine(RunSteps());
        messageHub.Publish(new TutorialMessages.TutorialStarted(key));
    }

    /// <summary>Cleans up when a tutorial can't start: input is already locked, and its scene may be loaded.</summary>
    void AbandonStart()
    {
        stopTutorialPending = false;
        UnloadScene();
        uiService.CloseUi(UiViews.Catalogue.TutorialInputBlocker);
        inputRestriction.ClearRestrictions();
        model.IsTutorialRunning = false;
    }

    void CollectSteps()
    {
        tutorialSteps.Clear();
        foreach (var root in assetLoader.GetSceneInstance(activeScenePath).Scene.Roots)
        {
            if (root.Find<SceneContext>(inactive: true) is null)
                continue;
            root.FindAll(tutorialSteps);
            return;
        }
    }

    void PrepareStepsFromResumePoint()
    {
        CurrentTutorialStepIndex = keyHandlers[model.ActiveTutorial].DetermineTutorialStepToContinueFrom(tutorialSteps);
        SetupStepsFrom(CurrentTutorialStepIndex);
    }

    void SetupStepsFrom(int index)
    {
        for (int i = Math.Max(0, index); i < tutorialSteps.Count; i++)
            tutorialSteps[i].Setup();
    }

    bool IsSolvable(TutorialKeys key)
    {
        if (keyHandlers[key] is IBreakableTutorialKeyHandler handler && !handler.IsSolvable(tutorialSteps, CurrentTutorialStepIndex))
        {
            logger.Error($"TutorialUnsolvableException - {key}");
            return false;
        }
        foreach (var step in tutorialSteps.Skip(CurrentTutorialStepIndex))
        {
            if (step is not IBreakableTutorialStep { IsSolvable: false })
                continue;
            logger.Error($"TutorialStepUnsolvableException - {key}-{step.GetType().Name}");
            return false;
        }
        return true;
    }

    // ------------------------------------------------------------------ steps

    IEnumerator RunSteps()
    {
        yield return uiService.OpenUiAsync(UiViews.Catalogue.TutorialInputBlocker);
        // Listeners to TutorialStarted must be notified before the first step runs.
        yield return null;
        for (; CurrentTutorialStepIndex < tutorialSteps.Count; CurrentTutorialStepIndex++)
        {
            var step = CurrentTutorialStep = tutorialSteps[CurrentTutorialStepIndex];
            (CurrentStepName, CurrentStepId) = step is TutorialFunnelTrackingStep tracking
                ? (tracking.TrackingStepName, tracking.FunnelStepId)
                : (step.GetType().Name, CurrentTutorialStepIndex);
            if (step.ExecuteDirectly)
                ExecuteGuarded(step);
            else
            {
                // A separate routine, so that an exception ends only this step, not the tutorial.
                currentStepRoutine = coroutineService.StartCoroutine(step.Run());
                yield return currentStepRoutine;
            }
            // The step itself may have ended the tutorial.
            if (stepsRoutine is null)
                yield break;
        }
        logger.Log($"{model.ActiveTutorial} finished");
        StopAndFinishTutorial(true, false);
    }

    static void ExecuteGuarded(TutorialStep step)
    {
        try
        {
            step.Execute();
        }
        catch (Exception exception)
        {
            logger.Error($"{step.GetType().Name} failed; the tutorial continues: {exception}");
        }
    }

    public void JumpToStep(TutorialStep step)
    {
        int target = tutorialSteps.IndexOf(step);
        if (target < 0)
            throw new ArgumentException($"{step.GetType().Name} is not a step of {model.ActiveTutorial}.");
        // The index is incremented at the end of the current step.
        CurrentTutorialStepIndex = target - 1;
        SetupStepsFrom(CurrentTutorialStepIndex);
    }

    public void UpdateStepToContinueFrom() => PrepareStepsFromResumePoint();

    // ------------------------------------------------------------------ end

    void OnAlert()
    {
        bool standsStill = isBattlePaused;
        StopAndFinishTutorial(false, true);
        if (standsStill)
            messageHub.Publish(new BattleMessages.PauseBattleMessage(false));
    }

    public void StopTutorial(bool forceCloseAllRelevantPanels) => StopAndFinishTutorial(false, forceCloseAllRelevantPanels);

    public void StopAndFinishTutorial(bool setTutorialFinished, bool forceCloseAllRelevantPanels)
    {
        messageHub.Publish(new TutorialMessages.TutorialFinishStarted(model.ActiveTutorial));
        UnloadScene();
        if (!model.IsTutorialRunning)
            return;
        if (isTutorialLoading)
        {
            stopTutorialPending = true;
            return;
        }

        uiService.CloseUi(UiViews.Catalogue.TutorialPanel, UiLayers.Tutorial);
        uiService.CloseUi(UiViews.Catalogue.TutorialInputBlocker);
        if (forceCloseAllRelevantPanels)
        {
            uiService.CloseUi(UiViews.Catalogue.TutorialIntroductionPanel, UiLayers.Tutorial);
            uiService.CloseUi(UiViews.Catalogue.VignetteBackgroundPanel, UiLayers.Background);
            uiService.CloseUi(UiViews.Catalogue.TutorialInfoViewPanel);
            messageHub.Publish(new BlurMessages.ToggleBlur(false, UiLayers.Tutorial));
        }
        ShowAllRegisteredObjects();
        inputRestriction.ClearRestrictions();
        model.IsTutorialRunning = false;
        model.UiElementVisibility.Clear();
        isBattlePaused = false;

        // Listeners to TutorialFinished may start the next tutorial, whose steps must not be stopped below.
        var (endedSteps, endedStep) = (stepsRoutine, currentStepRoutine);
        stepsRoutine = currentStepRoutine = null;
        CurrentTutorialStep = null;
        if (setTutorialFinished)
        {
            SetActiveTutorialFinished();
            messageHub.Publish(new TutorialMessages.TutorialFinished(model.ActiveTutorial));
        }
        CustomTouchInput.BlockMultiTouchEnabling = false;
        // Stopped last, because this method may be running inside them. The sequence comes first, or it would start the next step.
        coroutineService.StopCoroutine(endedSteps);
        coroutineService.StopCoroutine(endedStep);
    }

    void StopSteps()
    {
        coroutineService.StopCoroutine(stepsRoutine);
        coroutineService.StopCoroutine(currentStepRoutine);
        stepsRoutine = currentStepRoutine = null;
    }

    void UnloadScene()
    {
        if (activeScenePath.Length > 0)
            assetLoader.UnloadScene(activeScenePath);
        activeScenePath = "";
    }

    /// <summary>Doesn't enable buttons: their screens disable what the player can't afford.</summary>
    void ShowAllRegisteredObjects()
    {
        foreach (var sceneObject in registry.GetAllUiElements().Values)
            if (sceneObject.IsAlive() && sceneObject.Get<CanvasGroup>() is { } group)
                (group.Alpha, group.BlocksRaycasts) = (1, true);
    }
}
