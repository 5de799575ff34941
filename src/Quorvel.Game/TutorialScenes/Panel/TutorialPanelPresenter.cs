using System.Collections;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>An animation of the panel, with the objects that must be visible for it.</summary>
[AuthoredType]
public sealed class TutorialPanelAnimationData
{
    [Authored] public string Clip { get; private set; } = "";
    [Authored] public List<SceneObject> SceneObjectsToEnable { get; private set; } = [];
}

/// <summary>The view in which tutorials talk to the player. It is reopened with new data for each text. Only its tap area can receive touches, if the data says so.</summary>
public sealed class TutorialPanelPresenter : UiPresenter<TutorialPanelUiData>
{
    /// <summary>The hand disappears when the player touches its target, and reappears after this time if the tutorial hasn't continued.</summary>
    const float SecondsForTheDeed = 1.2f;

    [Authored] readonly Graphic backgroundTapAreaGraphic = null!;
    [Authored] readonly TutorialHandView handView = null!;
    [Authored] readonly TutorialCharacterContainerView characterContainerView = null!;
    [Authored] readonly SceneObject animationPanel = null!;
    [Authored] readonly ClipPlayer animationComponent = null!;
    [Authored] readonly List<TutorialPanelAnimationData> animationData = [];

    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IUiService uiService = null!;

    Routine? handRoutine;
    int hidingViewsCount;
    bool listensToViews;

    /// <summary>The data currently shown.</summary>
    public TutorialPanelUiData Shown => UiData;

    protected override void OnOpening()
    {
        // A character that was interrupted last time must not reappear.
        characterContainerView.HideAll();
        messageHub.Subscribe<TutorialMessages.ShowNextSpeechBubble>(message => characterContainerView.ShowPage(message.SpeechBubbleIndex), this);
        messageHub.Subscribe<TutorialMessages.HideSpeechBubble>(_ => characterContainerView.HideSpeechBubble(), this);
        messageHub.Subscribe<TutorialMessages.CloseTutorialPanel>(OnCloseTutorialPanel, this);
        messageHub.Subscribe<TutorialMessages.DisallowedUiElementClicked>(_ => ShowHandAgain(), this);
    }

    protected override void OnSetInitialData()
    {
        HideHand();
        backgroundTapAreaGraphic.RaycastTarget = UiData.BlockRaycasts;
        characterContainerView.Owner.SetActive(UiData.ShowText);
        characterContainerView.ShowText(UiData);
        if (UiData.ShowHand)
            handRoutine = StartRoutine(ShowHand());
        animationPanel.SetActive(UiData.PlayAnimation);
        if (UiData.PlayAnimation)
            PlayAnimation();
        if (UiData.NeedsHiding)
            ListenToViews();
    }

    protected override void OnClosing()
    {
        HideHand();
        characterContainerView.HideAll();
        StopListening();
        // The layer would stay hidden, and the next tutorial would block all input without being visible.
        if (hidingViewsCount > 0)
            uiService.SetLayerVisible(UiLayers.Tutorial, true);
        hidingViewsCount = 0;
    }

    /// <summary>Unloading a scene destroys its views without closing them.</summary>
    protected override void OnDestroyed()
    {
        StopListening();
        base.OnDestroyed();
    }

    void StopListening()
    {
        messageHub?.UnsubscribeAll(this);
        if (!listensToViews)
            return;
        uiService.UiOpened -= OnUiOpened;
        uiService.UiClosed -= OnUiClosed;
        listensToViews = false;
    }

    void OnCloseTutorialPanel(TutorialMessages.CloseTutorialPanel message)
    {
        HideHand();
        characterContainerView.Close(message.PositionsToClose, message.Callback);
    }

    // ------------------------------------------------------------------ hand

    protected override void OnUpdate(float dt)
    {
        if (TouchInput.Instance.Fingers is not [{ Down: true } finger, ..] || !handView.ShowsThingAt(finger.ScreenPosition))
            return;
        HideHand();
        handRoutine = StartRoutine(ShowHandIfNothingComesOfIt());
    }

    IEnumerator ShowHandIfNothingComesOfIt()
    {
        yield return Wait.Until(Touches.AreAllReleased);
        yield return Wait.Seconds(SecondsForTheDeed);
        yield return ShowHand();
    }

    void HideHand()
    {
        StopRoutine(handRoutine);
        handView.HideHand();
    }

    void ShowHandAgain()
    {
        if (handView.IsShown || !UiData.ShowHand)
            return;
        StopRoutine(handRoutine);
        handRoutine = StartRoutine(ShowHand());
    }

    IEnumerator ShowHand()
    {
        yield return Wait.Seconds(UiData.HandDelay);
        yield return null;
        if (registry.GetUiElement(UiData.HandStartTutorialObjectId) is not { ActiveInHierarchy: true } start)
            yield break;
        if (UiData.IsTap)
            handView.PlayTapAnimation(start, UiData.StartOffset, UiData.StartRotation, UiData.Mirrored, UiData.OverrideStartObjectUiSpace);
        else if (UiData.IsDrag)
            ShowDrag(start);
        else if (UiData.IsPointing)
            handView.PlayPointAnimation(start, UiData.StartOffset, UiData.StartRotation, UiData.Mirrored, UiData.OverrideStartObjectUiSpace);
    }

    void ShowDrag(SceneObject start)
    {
        var drag = registry.GetAllUiElements()
            .Where(entry => entry.Key.StartsWith(UiData.HandTargetTutorialObjectId, StringComparison.Ordinal) && entry.Value.IsAlive())
            .OrderBy(entry => entry.Key, StringComparer.Ordinal)
            .Select(entry => new TutorialDragData(entry.Value, UiData.TargetOffset, UiData.TargetRotation, UiData.OverrideTargetObjectUiSpace))
            .ToList();
        if (drag.Count == 0)
            return;
        if (UiData.TargetSkipIntermediateDrags && drag.Count > 2)
            drag.RemoveRange(1, drag.Count - 2);
        drag.Insert(0, new(start, UiData.StartOffset, UiData.StartRotation, UiData.OverrideStartObjectUiSpace));
        handView.PlayDragAnimation(drag, UiData.HandDragAnimationDuration, UiData.Mirrored, UiData.ShowHandUnderlay, UiData.HandUnderlaySprite);
    }

    // ------------------------------------------------------------------ own animations

    void PlayAnimation()
    {
        var animation = animationData[UiData.AnimationIndex];
        foreach (var child in animationPanel.Transform.Children)
            child.Owner.SetActive(UiData.KeepAnimationChildsActive);
        foreach (var needed in animation.SceneObjectsToEnable)
            needed.SetActive(true);
        animationComponent.Play(animation.Clip);
    }

    // ------------------------------------------------------------------ other views

    void ListenToViews()
    {
        if (listensToViews)
            return;
        listensToViews = true;
        uiService.UiOpened += OnUiOpened;
        uiService.UiClosed += OnUiClosed;
    }

    bool HidesPanel(UiLayerDefinition layer) => UiData.UiLayersThatShouldHidePanel.Contains(layer.Name);

    void OnUiOpened(IUiDefinition view, UiLayerDefinition layer)
    {
        if (HidesPanel(layer) && hidingViewsCount++ == 0)
            uiService.SetLayerVisible(UiLayers.Tutorial, false);
    }

    void OnUiClosed(IUiDefinition view, UiLayerDefinition layer)
    {
        if (HidesPanel(layer) && hidingViewsCount > 0 && --hidingViewsCount == 0)
            uiService.SetLayerVisible(UiLayers.Tutorial, true);
    }
}
