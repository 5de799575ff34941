using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Graphics;
using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.InputRestrictions;

sealed class InputRestrictionService(InputRestrictionModel model, IMessageHubService messageHub)
    : IInputRestrictionService, IInitializable, IDisposable
{
    public void Initialize()
    {
        messageHub.Subscribe<TutorialMessages.UnitsMergedMessage>(OnUnitsMerged, this);
        messageHub.Subscribe<TutorialMessages.TutorialUiSceneObjectCreatedMessage>(OnSceneObjectCreated, this);
        model.SetRestrictionsEnabled(false);
    }

    public void Dispose()
    {
        messageHub.UnsubscribeAll(this);
        model.SetRestrictionsEnabled(false);
        ClearWhitelist();
    }

    void OnUnitsMerged(TutorialMessages.UnitsMergedMessage message)
    {
        RemoveUiElementFromWhitelist(message.FirstUnit);
        RemoveUiElementFromWhitelist(message.SecondUnit);
    }

    void OnSceneObjectCreated(TutorialMessages.TutorialUiSceneObjectCreatedMessage message)
    {
        if (model.WhiteListedUiGroups.Contains(message.Group))
            AddUiElementToWhitelist(message.TutorialSceneObject);
    }

    public void SetUiObjectsInteractable(bool enabled) => model.AreUiObjectsInteractable = enabled;

    public void AddUiElementToWhitelist(SceneObject sceneObject)
    {
        ShineHelper.ToggleShine(sceneObject, true);
        model.WhitelistedUiElements.Add(sceneObject);
    }

    public void RemoveUiElementFromWhitelist(SceneObject sceneObject)
    {
        ShineHelper.ToggleShine(sceneObject, false);
        model.WhitelistedUiElements.Remove(sceneObject);
    }

    public void ClearWhitelist()
    {
        foreach (var sceneObject in model.WhitelistedUiElements)
            ShineHelper.ToggleShine(sceneObject, false);
        model.WhitelistedUiElements.Clear();
        model.WhiteListedUiGroups.Clear();
    }

    public void AddUiGroupToWhitelist(string groupId) => model.WhiteListedUiGroups.Add(groupId);
    public void RemoveUiGroupFromWhitelist(string groupId) => model.WhiteListedUiGroups.Remove(groupId);
    public void SetUiDraggingEnabled(bool enabled) => model.IsUiDraggingEnabled = enabled;

    public void SetZoomingEnabled(bool enabled)
    {
        model.IsZoomingEnabled = enabled;
        messageHub.Publish(new InputRestrictionMessages.EnableZooming(enabled));
    }

    public void SetPanningEnabled(bool enabled)
    {
        model.IsPanningEnabled = enabled;
        messageHub.Publish(new InputRestrictionMessages.EnablePanning(enabled));
    }

    public void SetEdgePanningEnabled(bool enabled)
    {
        model.IsEdgePanningEnabled = enabled;
        messageHub.Publish(new InputRestrictionMessages.EnableEdgePanning(enabled));
    }

    public void SetUnitMergingEnabled(bool enabled)
    {
        model.IsUnitMergingEnabled = enabled;
        messageHub.Publish(new InputRestrictionMessages.EnableUnitMerging(enabled));
    }

    public void SetUnitSpawningEnabled(bool enabled)
    {
        Array.Fill(model.IsUnitSpawningEnabled, enabled);
        messageHub.Publish(new InputRestrictionMessages.EnableUnitSpawning(enabled, InputRestrictionMessages.EnableUnitSpawning.AllSlots));
    }

    public void SetUnitSpawningEnabled(bool enabled, int deckSlotId)
    {
        model.IsUnitSpawningEnabled[deckSlotId] = enabled;
        messageHub.Publish(new InputRestrictionMessages.EnableUnitSpawning(enabled, deckSlotId));
    }

    public void SetIgnoreWhitelist(bool enabled) => model.IgnoreWhitelist = enabled;

    public void SetOverridePowerUpsSelection(IReadOnlyList<PlayerPowerUpInfo> powerUps, int randomSelectedPowerUpIndex) =>
        (model.OverridePowerUpsSelection, model.OverrideRandomSelectedPowerUpIndex) = (powerUps, randomSelectedPowerUpIndex);

    public void ClearOverridePowerUpsSelection() =>
        (model.OverridePowerUpsSelection, model.OverrideRandomSelectedPowerUpIndex) = (null, 0);

    public void RestrictAll() => SetAll(false);
    public void ClearRestrictions() => SetAll(true);

    void SetAll(bool enabled)
    {
        SetPanningEnabled(enabled);
        SetZoomingEnabled(enabled);
        SetUiObjectsInteractable(enabled);
        SetUiDraggingEnabled(enabled);
        SetUnitMergingEnabled(enabled);
        SetUnitSpawningEnabled(enabled);
        ClearWhitelist();
    }
}

public sealed class InputRestrictionInstaller : Installer
{
    public override void InstallBindings(Binder b) => b.Bind<InputRestrictionService>().ToInterfaces();
}
