using Quorvel.Engine;

namespace Quorvel.InputRestrictions;

/// <summary>What the player may currently interact with. Input handlers check this first.</summary>
public interface IInputRestrictionDataProvider
{
    bool IsPanningEnabled { get; }
    bool IsZoomingEnabled { get; }

    /// <summary>Panning at the edge of the screen.</summary>
    bool IsEdgePanningEnabled { get; }

    bool IsUiDraggingEnabled { get; }
    bool AreUiObjectsInteractable { get; }
    bool IsUnitMergingEnabled { get; }

    /// <summary>Indexed by deck slot.</summary>
    bool[] IsUnitSpawningEnabled { get; }

    /// <summary>Units on the board may be touched whether or not they are whitelisted.</summary>
    bool IgnoreWhitelist { get; }

    bool IsUiDraggingEnabledForSceneObject(SceneObject? sceneObject);
    bool IsUiObjectInteractable(SceneObject? sceneObject);
    bool IsObjectWhitelisted(SceneObject sceneObject);
}
