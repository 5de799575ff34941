using Quorvel.Engine;

namespace Quorvel.InputRestrictions;

/// <summary>What the player may touch right now. Whoever takes input asks here first.</summary>
public interface IInputRestrictionDataProvider
{
    bool IsPanningEnabled { get; }
    bool IsZoomingEnabled { get; }

    /// <summary>Panning at the edge of the screen.</summary>
    bool IsEdgePanningEnabled { get; set; }

    bool IsUiDraggingEnabled { get; }
    bool AreUiObjectsInteractable { get; set; }
    bool IsUnitMergingEnabled { get; set; }

    /// <summary>By deck slot.</summary>
    bool[] IsUnitSpawningEnabled { get; set; }

    /// <summary>Units on the board may be touched whether or not they are whitelisted.</summary>
    bool IgnoreWhitelist { get; set; }

    bool IsUiDraggingEnabledForSceneObject(SceneObject? sceneObject);
    bool IsUiObjectInteractable(SceneObject? sceneObject);
    bool IsObjectWhitelisted(SceneObject sceneObject);
}
