using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Whitelisted elements can be touched, and are highlighted.</summary>
sealed class AddRemoveUiElementsToWhitelistStep : DirectTutorialStep
{
    [Authored] readonly List<TutorialObjectKey> uiElementIds = [];
    [Authored] readonly string uiGroupId = "";
    [Authored] readonly bool add;
    [Inject] readonly IInputRestrictionService inputRestrictionService = null!;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;

    public override void Execute()
    {
        foreach (var id in uiElementIds)
            Modify(registry.GetUiElement(id));
        if (uiGroupId.Length == 0)
            return;

        // Applies to members of the group that appear later.
        if (add)
            inputRestrictionService.AddUiGroupToWhitelist(uiGroupId);
        else
            inputRestrictionService.RemoveUiGroupFromWhitelist(uiGroupId);
        foreach (var member in registry.GetUiGroupElements(uiGroupId) ?? [])
            Modify(member);
    }

    void Modify(SceneObject? sceneObject)
    {
        if (sceneObject is null)
            return;
        if (add)
            inputRestrictionService.AddUiElementToWhitelist(sceneObject);
        else
            inputRestrictionService.RemoveUiElementFromWhitelist(sceneObject);
    }
}

sealed class ClearWhitelistsStep : DirectTutorialStep
{
    [Authored] readonly bool clearUiElementsWhitelist;
    [Inject] readonly IInputRestrictionService inputRestrictionService = null!;

    public override void Execute()
    {
        if (clearUiElementsWhitelist)
            inputRestrictionService.ClearWhitelist();
    }
}
