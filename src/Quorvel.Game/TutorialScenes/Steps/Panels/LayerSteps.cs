using System.Collections;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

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

sealed class HideLoadingScreenStep : DirectTutorialStep
{
    [Inject] readonly IUiService uiService = null!;
    public override void Execute() => uiService.CloseAllUiOnLayer(UiLayers.Loading);
}
