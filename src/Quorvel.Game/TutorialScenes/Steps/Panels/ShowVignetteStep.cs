using System.Collections;
using Quorvel.Engine;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>Darkens everything except one object.</summary>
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
