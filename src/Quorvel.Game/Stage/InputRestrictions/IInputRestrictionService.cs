using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.InputRestrictions;

/// <summary>Controls what the player may interact with. Whitelisted objects stay usable, and shine.</summary>
public interface IInputRestrictionService
{
    void SetUiObjectsInteractable(bool enabled);
    void AddUiElementToWhitelist(SceneObject sceneObject);
    void RemoveUiElementFromWhitelist(SceneObject sceneObject);

    /// <summary>Removes all objects and groups from the whitelist.</summary>
    void ClearWhitelist();

    /// <summary>Tutorial objects of this group are whitelisted when they appear.</summary>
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

    /// <summary>Sets the power-ups to offer instead of random ones.</summary>
    void SetOverridePowerUpsSelection(IReadOnlyList<PlayerPowerUpInfo> powerUps, int randomSelectedPowerUpIndex);
    void ClearOverridePowerUpsSelection();

    /// <summary>Affects everything except edge panning and <see cref="SetIgnoreWhitelist"/>. Also clears the whitelist.</summary>
    void RestrictAll();

    /// <inheritdoc cref="RestrictAll"/>
    void ClearRestrictions();
}
