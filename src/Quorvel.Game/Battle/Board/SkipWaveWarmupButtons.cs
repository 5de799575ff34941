using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;
using Quorvel.Simulation;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>Where monsters will come from stands a button that lets them come at once, for mana: the sooner, the more.</summary>
[UpdateOrder(BattlePresenter.UpdateOrder)]
public sealed class SkipWaveWarmupButtonPresenter : Component
{
    [Authored] SkipWaveWarmupButtonView viewTemplate = null!;
    [Authored] ItemAnimationContainer manaGainFlyingItemAnimation = null!;
    [Authored] Text manaGainAmountText = null!;

    [Inject] readonly IMessageHubService messageHubService = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;
    [Inject] readonly IBattleSimulationDataProvider simulationDataProvider = null!;
    [Inject] readonly SimulationController simulationController = null!;
    [Inject] readonly IVisualizationPositionProvider positionProvider = null!;
    [Inject] readonly BattleCamera battleCamera = null!;
    [Inject] readonly Container diContainer = null!;

    readonly List<SkipWaveWarmupButtonView> views = [];
    (uint Start, uint End)? currentWarmup;

    protected override void OnStart()
    {
        manaGainFlyingItemAnimation.Owner.SetActive(false);
        messageHubService.Subscribe<BattleMessages.SimulationInitialized>(OnSimulationInitialized, this);
        messageHubService.Subscribe<SimulationMessages.WarmupSkippedMessage>(OnWarmupSkipped, this);
        messageHubService.Subscribe<SimulationMessages.WarmupCanBeSkippedMessage>(message => ShowButtons(message.DurationInTicks), this);
        messageHubService.Subscribe<BattleMessages.MatchEndedMessage>(_ => HideButtons(), this);
    }

    protected override void OnDestroyed() => messageHubService?.UnsubscribeAll(this);

    protected override void OnUpdate(float dt)
    {
        if (currentWarmup is var (start, end) && !simulationController.IsSimulationPaused)
            UpdateButtonViews(simulationController.CurrentFrame.Tick, start, end);
    }

    /// <summary>The boards are there now. A battle that begins again finds its buttons hidden.</summary>
    void OnSimulationInitialized(BattleMessages.SimulationInitialized message)
    {
        HideButtons();
        if (views.Count > 0)
            return;
        foreach (var (pathIds, position) in positionProvider.GetSkipWarmupButtonPositions())
        {
            var view = diContainer.Instantiate<SkipWaveWarmupButtonView>(viewTemplate.Owner, Transform);
            view.Owner.SetActive(false);
            view.Init(SkipWarmup, views.Count, position, pathIds, battleCamera);
            views.Add(view);
        }
    }

    void ShowButtons(uint ticks)
    {
        var start = simulationController.CurrentFrame.Tick;
        currentWarmup = (start, start + ticks);
        UpdateButtonViews(start, start, start + ticks);
        var wave = simulationController.CurrentFrame.State.GetCurrentWave();
        foreach (var view in views)
        {
            if (HasSpawnsOnPaths(view.PathIds, wave))
                view.Owner.SetActive(true);
        }
    }

    void HideButtons()
    {
        currentWarmup = null;
        foreach (var view in views)
            view.Owner.SetActive(false);
    }

    void UpdateButtonViews(uint current, uint start, uint end)
    {
        if (current >= end)
        {
            HideButtons();
            return;
        }

        foreach (var view in views)
            view.SetFillAmount((end - current) / (float)(end - start));
    }

    bool HasSpawnsOnPaths(IReadOnlyList<int> pathIds, uint wave) => pathIds.Any(pathId => simulationDataProvider.HasSpawnsOnPath(wave, pathId));

    void SkipWarmup(int buttonIndex) => messageHubService.Publish(
        new BattleMessages.SkipWarmupMessage(simulationController.CurrentFrame.Tick, playerProvider.GetOwnPlayerId(), buttonIndex));

    void OnWarmupSkipped(SimulationMessages.WarmupSkippedMessage message)
    {
        HideButtons();
        if (message.FinalManaReward > 0)
            PlayManaAnimation(message.ButtonIndex, message.FinalManaReward);
    }

    void PlayManaAnimation(int buttonIndex, long manaReward)
    {
        manaGainAmountText.Content = NumberLocalization.ToAddedValue(manaReward);
        manaGainFlyingItemAnimation.Transform.Position = views[buttonIndex].Transform.Position;
        manaGainFlyingItemAnimation.Owner.SetActive(true);
        manaGainFlyingItemAnimation.Play();
    }
}

/// <summary>Stays in view when its place is scrolled away, and points there.</summary>
public sealed class SkipWaveWarmupButtonView : Component
{
    [Authored] SceneObject outOfViewTopIndicator = null!, outOfViewBottomIndicator = null!;

    // World units below the upper and above the lower edge of what can be seen.
    [Authored] float outOfViewMarginTop = 2.5f;
    [Authored] float outOfViewMarginBottom = 1;
    [Authored] DefaultButton button = null!;
    [Authored] Image fill = null!;

    BattleCamera battleCamera = null!;
    Vector3 position;

    public IReadOnlyList<int> PathIds { get; private set; } = [];

    public void Init(Action<int> callback, int buttonIndex, Vector3 place, IReadOnlyList<int> pathIds, BattleCamera camera)
    {
        button.OnClick.Add(() => callback(buttonIndex));
        (position, PathIds, battleCamera) = (place, pathIds, camera);
    }

    public void SetFillAmount(float amount) => fill.FillAmount = amount;

    protected override void OnEnabled() => Place();

    protected override void OnUpdate(float dt) => Place();

    void Place()
    {
        var middle = battleCamera.Camera.Transform.Position.Y;
        var maxTop = middle + battleCamera.WorldBoundaryTop - outOfViewMarginTop;
        var maxBottom = middle + battleCamera.WorldBoundaryBottom + outOfViewMarginBottom;
        outOfViewTopIndicator.SetActive(position.Y > maxTop);
        outOfViewBottomIndicator.SetActive(position.Y < maxBottom);
        Transform.Position = position with { Y = Math.Clamp(position.Y, maxBottom, maxTop) };
    }
}
