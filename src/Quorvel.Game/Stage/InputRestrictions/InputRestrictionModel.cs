using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.InputRestrictions;

/// <summary>Lives as long as the process, while the service that writes it is recreated with the main scene.</summary>
sealed class InputRestrictionModel : IInputRestrictionDataProvider, ISimulationTutorialDataProvider
{
    public const string DebugPanelName = "DebugPanel";
    public const int DeckSlots = 5;

    /// <summary>Support and the developer tools stay usable whatever a tutorial restricts.</summary>
    static readonly string[] AlwaysInteractableElements = [DebugPanelName, "SupportButton"];

    public bool IsPanningEnabled { get; set; } = true;
    public bool IsZoomingEnabled { get; set; } = true;
    public bool IsEdgePanningEnabled { get; set; } = true;
    public bool IsUiDraggingEnabled { get; set; } = true;
    public bool AreUiObjectsInteractable { get; set; } = true;
    public bool IsUnitMergingEnabled { get; set; } = true;

    /// <summary>All false until the service is initialised.</summary>
    public bool[] IsUnitSpawningEnabled { get; set; } = new bool[DeckSlots];

    public IReadOnlyList<PlayerPowerUpInfo>? OverridePowerUpsSelection { get; set; }
    public bool HasOverridePowerUpsSelection => OverridePowerUpsSelection is { Count: > 0 };
    public int OverrideRandomSelectedPowerUpIndex { get; set; }
    public bool IgnoreWhitelist { get; set; } = true;
    public HashSet<SceneObject> WhitelistedUiElements { get; } = [];

    /// <summary>Objects of these groups are whitelisted when they appear.</summary>
    public HashSet<string> WhiteListedUiGroups { get; } = [];

    public bool IsUiObjectInteractable(SceneObject? sceneObject) => AreUiObjectsInteractable || IsAlwaysUsable(sceneObject);
    public bool IsUiDraggingEnabledForSceneObject(SceneObject? sceneObject) => IsUiDraggingEnabled || IsAlwaysUsable(sceneObject);
    public bool IsObjectWhitelisted(SceneObject sceneObject) => WhitelistedUiElements.Contains(sceneObject);

    bool IsAlwaysUsable(SceneObject? o) =>
        o is null
        || WhitelistedUiElements.Contains(o)
        || AlwaysInteractableElements.Contains(o.Name)
        || AlwaysInteractableElements.Contains(o.Transform.Root.Owner.Name);

    /// <summary>Does not change edge panning, the whitelists or the power-up selection, and publishes no messages.</summary>
    public void SetRestrictionsEnabled(bool enabled)
    {
        IsUiDraggingEnabled = IsZoomingEnabled = IsPanningEnabled = !enabled;
        Array.Fill(IsUnitSpawningEnabled, !enabled);
        IgnoreWhitelist = AreUiObjectsInteractable = IsUnitMergingEnabled = !enabled;
    }
}
