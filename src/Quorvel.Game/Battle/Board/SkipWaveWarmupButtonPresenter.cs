using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;
using Quorvel.Simulation;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>Shows a button at each of the monsters' entrances during the warm-up. It starts the wave early and pays mana: the earlier, the more.</summary>
[UpdateOrder(BattlePresenter.UpdateOrder)]
public sealed class SkipWaveWarmupButtonPresenter : Component
{
    [Authored] RowList buttons = null!;
    [Authored] ItemAnimationContainer manaGainFlyingItemAnimation = null!;
    [Authored] Text manaGainAmountText = null!;

    [Inject] readonly IMessageHubService messageHubService = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;
    [Inject] readonly IBattleSimulationDataProvider simulationDataProvider = null!;
    [Inject] readonly SimulationController simulationController = null!;
    [Inject] readonly IVisualizationPositionProvider positionProvider = null!;

    /// <summary>By the button index that the simulation uses.</summary>
    readonly Dictionary<int, SkipWaveWarmupButtonView> views = [];
    (uint Start, uint End)? currentWarmup;

    protected override void OnEnabled()
    {
        messageHubService.Subscribe<SimulationMessages.WarmupSkippedMessage>(OnWarmupSkipped, this);
        messageHubService.Subscribe<SimulationMessages.WarmupCanBeSkippedMessage>(message => ShowButtons(message.DurationInTicks), this);
        messageHubService.Subscribe<BattleMessages.MatchEndedMessage>(_ => HideButtons(), this);
        // A battle may be restarted during a warm-up.
        messageHubService.Subscribe<BattleMessages.SimulationInitialized>(_ => HideButtons(), this);
    }

    protected override void OnDisabled() => messageHubService.UnsubscribeAll(this);

    protected override void OnUpdate(float dt)
    {
        if (currentWarmup is not var (start, end) || simulationController.IsSimulationPaused)
            return;

        var current = simulationController.CurrentFrame.Tick;
        if (current >= end)
            HideButtons();
        else
            foreach (var view in views.Values)
                view.SetFillAmount((end - current) / (float)(end - start));
    }

    void ShowButtons(uint ticks)
    {
        var frame = simulationController.CurrentFrame;
        var wave = frame.State.GetCurrentWave();
        // Counts from the tick that announced it, which is before this frame's. Otherwise the buttons would outlast the warm-up by a tick.
        var start = frame.Tick - 1;
        currentWarmup = (start, start + ticks);
        views.Clear();
        buttons.Owner.SetActive(true);
        buttons.Show<SkipWaveWarmupButtonView, (int Index, SkipWarmupButtonPositionData Place)>(
            [.. positionProvider.GetSkipWarmupButtonPositions().Index().Where(button => HasSpawnsOnPaths(button.Item.PathIds, wave))],
            (view, button) =>
            {
                view.Init(SkipWarmup, button.Index, button.Place.Position);
                views.Add(button.Index, view);
            });
    }

    void HideButtons()
    {
        currentWarmup = null;
        buttons.Owner.SetActive(false);
    }

    bool HasSpawnsOnPaths(IReadOnlyList<int> pathIds, uint wave) => pathIds.Any(pathId => simulationDataProvider.HasSpawnsOnPath(wave, pathId));

    void SkipWarmup(int buttonIndex) => messageHubService.Publish(
        new BattleMessages.SkipWarmupMessage(simulationController.CurrentFrame.Tick, playerProvider.GetOwnPlayerId(), buttonIndex));

    void OnWarmupSkipped(SimulationMessages.WarmupSkippedMessage message)
    {
        HideButtons();
        if (message.FinalManaReward > 0 && views.TryGetValue(message.ButtonIndex, out var view))
            PlayManaAnimation(view.Transform.Position, message.FinalManaReward);
    }

    void PlayManaAnimation(Vector3 from, long manaReward)
    {
        manaGainAmountText.Content = NumberLocalization.ToAddedValue(manaReward);
        manaGainFlyingItemAnimation.Transform.Position = from;
        manaGainFlyingItemAnimation.Owner.SetActive(true);
        manaGainFlyingItemAnimation.Play();
    }
}

/// <summary>Stays on the screen when its place is scrolled out of view, and then points towards it.</summary>
public sealed class SkipWaveWarmupButtonView : Component
{
    [Authored] SceneObject outOfViewTopIndicator = null!, outOfViewBottomIndicator = null!;

    // Distances from the upper and lower edge of the visible area, in world units.
    [Authored] float outOfViewMarginTop = 2.5f;
    [Authored] float outOfViewMarginBottom = 1;
    [Authored] Image fill = null!;

    [Inject] readonly BattleCamera battleCamera = null!;

    Action<int>? onClick;
    int index;
    Vector3 position;

    public void Init(Action<int> callback, int buttonIndex, Vector3 place)
    {
        (onClick, index, position) = (callback, buttonIndex, place);
        SetFillAmount(1);
        Place();
    }

    public void SetFillAmount(float amount) => fill.FillAmount = amount;

    [AuthoredAction] public void Click() => onClick?.Invoke(index);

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
