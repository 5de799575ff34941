using System.Collections;
using Quorvel.Engine;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>Only counts views that are opened or closed after the step has started.</summary>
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
