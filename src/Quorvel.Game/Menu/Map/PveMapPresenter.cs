using System.Collections;
using System.Numerics;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Pools;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.Map;

/// <summary>The campaign's map, a vertical list of sections.</summary>
sealed class PveMapPresenter : LadderUiPresenter
{
    const float MaxVelocity = 1000, MaxAcceleration = 1000, ApproachFactor = 0.1f;

    [Authored] List<MapItemConfig> mapItemConfigs = [];

    /// <summary>Hidden until duels are unlocked, as there is nothing to go back to.</summary>
    [Authored] SceneObject backBanner = null!;

    [Inject] readonly Container container = null!;
    [Inject] readonly IPveLadderDataProvider pveLadder = null!;
    [Inject] readonly ITutorialDataProvider tutorials = null!;

    readonly LadderState mapState = new();
    Routine? focusRoutine;

    protected override void OnLoaded()
    {
        for (int i = 0; i < mapItemConfigs.Count; i++)
        {
            (mapItemConfigs[i].MapId, mapItemConfigs[i].MapState) = (i, mapState);
            dynamicCulledListLayouter.AddListElement(new MapStepElementData(mapItemConfigs[i], container, dynamicCulledListLayouter.Transform));
        }
    }

    protected override void OnOpening()
    {
        messageHub.Subscribe<UiMessages.PveMapChangeFocus>(message => FocusElement(message.FocusIndex, message.ScrollOffset), this);
        messageHub.Subscribe<UiMessages.ActiveMapChanged>(message => mapState.ActiveMapId = message.NewMapId, this);
        messageHub.Subscribe<UiMessages.ForceReloadPveMap>(_ => LoadLadderData(), this);
        messageHub.Subscribe<UiMessages.ClosePveMap>(_ => Close(), this);
        messageHub.Subscribe<UiMessages.PvpMapShowBackButton>(_ => ShowBackButton(true), this);
        messageHub.Subscribe<UiMessages.ScrollPvEMapToConfigMessage>(OnScrollPvEMapToConfigMessage, this);
        ShowBackButton(pveLadder.IsPvpUnlocked());
        LoadLadderData();
    }

    void ShowBackButton(bool isOpen)
    {
        backBanner.SetActive(isOpen);
        messageHub.Publish(new UiMessages.UpdateNavigationBar("", isOpen ? OnCloseButtonClicked : null));
    }

    protected override void OnClosed()
    {
        messageHub.UnsubscribeAll(this);
        messageHub.Publish(new UiMessages.UpdateNavigationBar("", null));
        dynamicCulledListLayouter.ClearView();
    }

    /// <summary>Assigns each battle its step of the current difficulty, and jumps to the player's position.</summary>
    void LoadLadderData()
    {
        long offset = pveLadder.GetCurrentDifficultyTokenOffset();
        var steps = pveLadder.GetLadderSteps();
        var battles = mapItemConfigs.SelectMany(piece => piece.Steps).ToList();
        foreach (var config in battles)
            config.Step = steps.Find(step => step.RequiredResourceAmount == offset + config.RequiredResourceAmount);

        // Steps of the other difficulties need no place of their own: they share the map.
        long end = offset + pveLadder.GetTokensPerWin() * PveLadderDataProvider.NumberOfLevels;
        foreach (var step in steps.Where(step => step.RequiredResourceAmount > offset && step.RequiredResourceAmount <= end))
        {
            if (!battles.Exists(config => config.Step == step))
                Diagnostics.Warning($"No MapConfig found for step {step.RequiredResourceAmount}", this);
        }

        // The list creates its views anew, with their new steps.
        dynamicCulledListLayouter.ClearView();
        JumpToCollectableStep();
    }

    void JumpToCollectableStep()
    {
        var progress = pveLadder.GetLadderProgress();
        var step = progress.NextClaimableStep ?? progress.LastClaimedStep;
        var piece = mapItemConfigs.Find(piece => piece.Steps.Exists(config => config.Step == step)) ?? mapItemConfigs[0];
        var config = piece.Steps.Find(config => config.Step == step) ?? piece.Steps[0];
        messageHub.Publish(new UiMessages.ActiveMapChanged(piece.MapId));
        dynamicCulledListLayouter.JumpTo(piece.MapId, config.ScrollTargetPivot.Y);
    }

    void OnScrollPvEMapToConfigMessage(UiMessages.ScrollPvEMapToConfigMessage message)
    {
        if (mapItemConfigs.ElementAtOrDefault(message.MapId)?.Steps.ElementAtOrDefault(message.StepIndex) is { } config)
            FocusElement(message.MapId, config.ScrollTargetPivot);
    }

    void FocusElement(int index, Vector2 pivot)
    {
        StopRoutine(focusRoutine);
        focusRoutine = StartRoutine(FocusElementCoroutine(index, pivot));
    }

    IEnumerator FocusElementCoroutine(int index, Vector2 pivot)
    {
        yield return dynamicCulledListLayouter.ScrollToRoutine(
            index, pivot.Y, MaxVelocity, MaxAcceleration, ApproachFactor, stopWhenInteracting: !tutorials.IsTutorialRunning());
        messageHub.Publish(new UiMessages.PvEMapCanInteract());
    }
}

/// <summary>A section of the map as an element of the list.</summary>
sealed class MapStepElementData(MapItemConfig config, Container container, Transform parent) : IDynamicListElement
{
    static readonly Vector2 size = new(1080, 1420);

    readonly ComponentPool<MapItemView> pool = new(container, config.MapItemView.Owner, parent);

    public Vector2 GetSizeEstimate() => size;

    public RectTransform AcquireElement()
    {
        var view = pool.GetPooledObject();
        view.SetData(config);
        return view.Rect;
    }

    public void ReleaseElement(RectTransform element) => pool.ReturnPooledObject(element.Owner.Get<MapItemView>()!);
}
