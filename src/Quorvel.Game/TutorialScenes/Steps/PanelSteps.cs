using System.Collections;
using System.Numerics;
using Quorvel.Assets;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Graphics;
using Quorvel.Simulation;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>Somebody speaks, a hand shows the way, or both.</summary>
class ShowTutorialPanelStep : TutorialStep
{
    [Authored] protected TutorialPanelUiData data = new();
    [Inject] readonly IUiService uiService = null!;
    [Inject] readonly IMessageHubService messageHubService = null!;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;
    int speechBubbleIndex;

    public override IEnumerator Run()
    {
        yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
        if (data.ShowHand && (data.IsTap || data.IsDrag))
            yield return Wait.Until(() => IsVisible(data.HandStartTutorialObjectId));
        if (data.ShowHand && data.IsDrag)
            yield return Wait.Until(() => IsVisible(data.HandTargetTutorialObjectId));
        yield return uiService.OpenUiAsync(UiViews.Catalogue.TutorialPanel, UiLayers.Tutorial, data);
        if (data.WaitOnSpeechBubbles)
            yield return TurnPages();
    }

    /// <summary>Looked up anew each time: what is not registered yet may come.</summary>
    bool IsVisible(string key) => registry.GetUiElement(key) is { ActiveInHierarchy: true };

    IEnumerator TurnPages()
    {
        while (true)
        {
            yield return Wait.Seconds(data.WaitTimeToClose);
            yield return Wait.Until(Touches.HasNew);
            if (speechBubbleIndex >= data.TutorialTextKeys.Count - 1)
                break;
            messageHubService.Publish(new TutorialMessages.ShowNextSpeechBubble(++speechBubbleIndex));
            yield return Wait.Until(Touches.AreAllReleased);
        }

        if (data.IgnoreClose)
            messageHubService.Publish(new TutorialMessages.HideSpeechBubble());
        else
            yield return TutorialPanelClosing.Run(uiService, messageHubService);
        yield return null;
    }
}

static class TutorialPanelClosing
{
    /// <summary>Ends when everybody has left and the panel is closed: one that opens earlier would be closed with it.</summary>
    public static IEnumerator Run(IUiService uiService, IMessageHubService messageHub)
    {
        bool isClosed = false;
        messageHub.Publish(new TutorialMessages.CloseTutorialPanel(() =>
        {
            uiService.CloseUi(UiViews.Catalogue.TutorialPanel, UiLayers.Tutorial);
            isClosed = true;
        }));
        yield return Wait.Until(() => isClosed);
    }
}

/// <summary>Does not wait until the characters have left.</summary>
sealed class CloseUiPanelStep : TutorialStep
{
    [Authored] readonly bool closeIntroductionPanel;
    [Authored] readonly bool closeTutorialPanel;
    [Authored] readonly bool closeVignettePanel;
    [Authored] readonly List<TutorialCharacterPosition> characterPositionToClose = [];
    [Inject] readonly IUiService uiService = null!;
    [Inject] readonly IMessageHubService messageHubService = null!;

    public override IEnumerator Run()
    {
        if (closeIntroductionPanel)
            uiService.CloseUi(UiViews.Catalogue.TutorialIntroductionPanel, UiLayers.Tutorial);
        if (closeTutorialPanel)
        {
            string[] positions = [.. characterPositionToClose.Select(position => position.ToString())];
            messageHubService.Publish(new TutorialMessages.CloseTutorialPanel(OnTutorialPanelClosed, positions));
        }
        if (closeVignettePanel)
            uiService.CloseUi(UiViews.Catalogue.VignetteBackgroundPanel, UiLayers.Background);
        yield break;
    }

    void OnTutorialPanelClosed()
    {
        if (characterPositionToClose.Count == 0)
            uiService.CloseUi(UiViews.Catalogue.TutorialPanel, UiLayers.Tutorial);
    }
}

sealed class ShowTutorialInfoViewStep : DirectTutorialStep
{
    [Authored] readonly LocalizationKeyProperty? titleKey;
    [Authored] readonly LocalizationKeyProperty? descriptionKey;
    [Authored] readonly TutorialInfoViewPosition position;
    [Authored] readonly bool show;
    [Inject] readonly IUiService uiService = null!;

    public override void Execute()
    {
        if (show)
            uiService.OpenUi(
                UiViews.Catalogue.TutorialInfoViewPanel, new TutorialInfoViewData(titleKey?.Key ?? "", descriptionKey?.Key ?? "", position));
        else
            uiService.CloseUi(UiViews.Catalogue.TutorialInfoViewPanel);
    }
}

/// <summary>Darkens all but one object.</summary>
sealed class ShowVignetteStep : TutorialStep
{
    public enum TargetType
    {
        Transform,
        Graphic,
        RectTransform,
        None,
    }

    [Authored] readonly TutorialObjectKey tutorialObjectId;
    [Authored] readonly TargetType targetType;
    [Authored] readonly float maskSizeMultiplier = 1;
    [Authored] readonly float delayBeforeShow;
    [Inject] readonly IUiService uiService = null!;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;

    public override IEnumerator Run()
    {
        var target = registry.GetUiElement(tutorialObjectId);
        var uiData = (targetType, target) switch
        {
            (TargetType.RectTransform, { Rect: { } rect }) => new(rect, null, maskSizeMultiplier, delayBeforeShow),
            (TargetType.Graphic, not null) when target.Get<Graphic>() is { } graphic => new(graphic, null, maskSizeMultiplier, delayBeforeShow),
            (TargetType.RectTransform or TargetType.Graphic, _) => new(null, maskSizeMultiplier, delayBeforeShow),
            _ => new VignetteBackgroundUiData(),
        };
        yield return uiService.OpenUiAsync(UiViews.Catalogue.VignetteBackgroundPanel, UiLayers.Background, uiData);
    }
}

sealed class ToggleBlurredBackgroundStep : TutorialStep
{
    [Authored] readonly bool show;
    [Inject] readonly IMessageHubService messageHubService = null!;

    public override IEnumerator Run()
    {
        messageHubService.Publish(new BlurMessages.ToggleBlur(show, UiLayers.Tutorial));
        yield break;
    }
}

sealed class CloseUiTemplatesOnLayerStep : DirectTutorialStep
{
    [Authored] readonly string defaultUiLayerDefinitionName = "";
    [Inject] readonly IUiService uiService = null!;

    public override void Execute()
    {
        if (UiLayers.UiLayerDefinitionMapping.TryGetValue(defaultUiLayerDefinitionName, out var layer))
            uiService.CloseAllUiOnLayer(layer);
    }
}

/// <summary>Only an opening or closing that comes after the step has begun counts.</summary>
sealed class WaitForUiPanelOpenCloseStep : TutorialStep
{
    [Authored] readonly ComponentRef<UiPresenter> uiTemplate = null!;
    [Authored] readonly bool waitForOpen;
    [Inject] readonly IUiService uiService = null!;
    bool trigger;

    public override IEnumerator Run()
    {
        Listen(true);
        yield return Wait.Until(() => trigger);
        trigger = false;
        Listen(false);
    }

    protected override void OnDestroyed() => Listen(false);

    void Listen(bool on)
    {
        if (uiService is null)
            return;
        uiService.UiOpened -= OnChanged;
        uiService.UiClosed -= OnChanged;
        if (on && waitForOpen)
            uiService.UiOpened += OnChanged;
        else if (on)
            uiService.UiClosed += OnChanged;
    }

    void OnChanged(IUiDefinition view, UiLayerDefinition layer) =>
        trigger |= view is AssetReferenceUiDefinition known && known.AssetReference.Address == uiTemplate.Address;
}

// ------------------------------------------------------------------ effects

sealed class ShowDustEffectStep : DirectTutorialStep
{
    const string Dust = "VFX_DropDust";
    static readonly LocalLogger logger = new(LoggerGame.Game_Tutorial);

    [Authored] readonly TutorialObjectKey tutorialSceneObjectKey;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;
    [Inject] readonly IAssetLoader assetLoader = null!;

    public override void Execute()
    {
        if (tutorialSceneObjectKey == "")
            logger.Log($"{nameof(ShowDustEffectStep)}: the key is empty.");
        else if (registry.GetUiElement(tutorialSceneObjectKey) is not { } target)
            logger.Log($"{nameof(ShowDustEffectStep)}: there is no object '{tutorialSceneObjectKey}'.");
        else
            assetLoader.GetAssetInstance<SceneObject>(Dust)!.Transform.Position = target.Transform.Position;
    }
}

sealed class TriggerVisualEffectStep : DirectTutorialStep
{
    const string FallbackSceneObjectKey = "VisualEffectParent";

    [Authored] readonly TutorialObjectKey tutorialSceneObjectKey;
    [Authored] readonly string visualEffectId = "";
    [Authored] readonly bool isOneShot = true;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;

    public override void Execute()
    {
        var target = registry.GetUiElement(tutorialSceneObjectKey);
        var placement = target is null ? VisualEffectPlacement.GlobalPosition : VisualEffectPlacement.ChildObject;
        var effect = VisualEffectView.InstantiateEffect(
            new(visualEffectId, isOneShot, placement, VisualEffectSource.Generic, VisualEffectVisibilityType.AllPlayers, parameter: null), entityView: null);
        var parent = target ?? registry.GetUiElement(FallbackSceneObjectKey);
        effect?.Transform.SetParent(parent?.Transform, keepWorldPlacement: target is null);
    }
}
