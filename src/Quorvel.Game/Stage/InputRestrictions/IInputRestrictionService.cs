using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.InputRestrictions;

/// <summary>Decides what the player may touch. Objects on the whitelist stay usable, and shine.</summary>
public interface IInputRestrictionService
{
    void SetUiObjectsInteractable(bool enabled);
    void AddUiElementToWhitelist(SceneObject sceneObject);
    void RemoveUiElementFromWhitelist(SceneObject sceneObject);

    /// <summary>Of objects and of groups.</summary>
    void ClearWhitelist();

    /// <summary>Objects of the tutorial that belong to this group are whitelisted when they appear.</summary>
    void AddUiGroupToWhitelist(string groupId);
    void RemoveUiGroupFromWhitelist(string groupId);

    void SetUiDraggingEnabled(bool enabled);
    void SetZoomingEnabled(bool enabled);
    void SetPanningEnabled(bool enabled);
    void SetEdgePanningEnabled(bool enabled);
    void SetUnitMergingEnabled(bool enabled);
    void SetUnitSpawningEnabled(bool enabled);
    void SetUnitSpawningEnabled(bool enabled, int deckSlotId);
    void SetIgnoreWhitelist(bool enabled);

    /// <summary>Offered in the place of power-ups drawn by chance.</summary>
    void SetOverridePowerUpsSelection(IReadOnlyList<PlayerPowerUpInfo> powerUps, int randomSelectedPowerUpIndex);
    void ClearOverridePowerUpsSelection();

    /// <summary>Everything but edge panning and <see cref="SetIgnoreWhitelist"/>.</summary>
    void RestrictAll();

    /// <inheritdoc cref="RestrictAll"/>
    void ClearRestrictions();
}
