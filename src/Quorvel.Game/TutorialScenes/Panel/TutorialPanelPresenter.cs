using System.Collections;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>An animation of the panel itself, with what has to be seen for it.</summary>
[AuthoredType]
public sealed class TutorialPanelAnimationData
{
    [Authored] public string Clip { get; private set; } = "";
    [Authored] public List<SceneObject> SceneObjectsToEnable { get; private set; } = [];
}

/// <summary>
/// Through this view a tutorial talks to the player. It opens again and again with new data; only its tap area ever catches touches, and
/// only if the data says so.
/// </summary>
public sealed class TutorialPanelPresenter : UiPresenter<TutorialPanelUiData>
{
    /// <summary>The hand vanishes when the player touches what it shows. If the lesson has not gone on after this time, the hand comes back.</summary>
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

    /// <summary>What it says and shows now.</summary>
    public TutorialPanelUiData Shown => UiData;

    protected override void OnOpening()
    {
        // A character whose speech was cut short the last time must not stand there again.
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
        // The layer would stay hidden, and the next tutorial would lock the player out unseen.
        if (hidingViewsCount > 0)
            uiService.SetLayerVisible(UiLayers.Tutorial, true);
        hidingViewsCount = 0;
    }

    /// <summary>A place that is left takes its views along without closing them.</summary>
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
