using Quorvel.Battle;
using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>Finds restrictions and views that a tutorial has left behind.</summary>
public static class TutorialTraces
{
    /// <param name="services">The container of the current scene.</param>
    /// <returns>The first one found, or null if everything is visible and usable.</returns>
    public static string? Find(Container services)
    {
        if (services.Resolve<ITutorialDataProvider>().IsTutorialRunning())
        {
            var runner = services.Resolve<ITutorialService>();
            return $"{runner.CurrentTutorialName} is still running, at step {runner.CurrentStepId}, {runner.CurrentStepName}";
        }
        foreach (var view in (AssetReferenceUiDefinition[])[
            UiViews.Catalogue.TutorialInputBlocker, UiViews.Catalogue.TutorialPanel, UiViews.Catalogue.TutorialInfoViewPanel,
            UiViews.Catalogue.VignetteBackgroundPanel])
            if (services.Resolve<IUiRegistry>().IsUiOpen(view))
                return $"{view.AssetReference.Address} is still open";

        var input = (InputRestrictionModel)services.Resolve<IInputRestrictionDataProvider>();
        // Popups whitelist their own buttons while they are open.
        if (input.WhitelistedUiElements.FirstOrDefault(element => element.Find<UsableInTutorials>(Search.Parents) is null) is { } highlighted)
            return $"{highlighted.Name} is still highlighted";
        if (input is not { AreUiObjectsInteractable: true, IsUiDraggingEnabled: true, IsPanningEnabled: true, IsZoomingEnabled: true, IsEdgePanningEnabled: true })
            return "the screen is still locked";
        if (!input.IsUnitMergingEnabled || input.IsUnitSpawningEnabled.Contains(false))
            return "the board is still locked";
        if (input.HasOverridePowerUpsSelection)
            return "the choice of power-ups is still restricted";
        // Checks this flag instead of multi-touch itself, which some screens disable too.
        if (CustomTouchInput.BlockMultiTouchEnabling)
            return "a second finger is still ignored";
        foreach (var (key, known) in services.Resolve<ITutorialSceneObjectRegistry>().GetAllUiElements())
            if (known.IsAlive() && known.ActiveInHierarchy && known.Get<CanvasGroup>() is { Alpha: 0 })
                return $"{key} is still hidden";
        return Components.First<SimulationController>() is { IsSimulationPaused: true } ? "the battle is still paused" : null;
    }
}
