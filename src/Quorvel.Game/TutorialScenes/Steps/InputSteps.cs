using System.Collections;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>What is on the list can be touched, and shines.</summary>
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

        // Members that appear later follow their group.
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

/// <summary>For objects that do not make themselves known.</summary>
sealed class AddTutorialSceneObjectToRegistryStep : TutorialStep
{
    [Authored] readonly string sceneObjectName = "";
    [Authored] readonly string tutorialSceneObjectKey = "";
    [Authored] readonly string group = "";
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;
    SceneObject? found;

    public override IEnumerator Run()
    {
        yield return Wait.Until(() => (found = Scenes.FindActive(sceneObjectName)) is not null);
        registry.AddUiElement(tutorialSceneObjectKey, group, found!);
    }

    protected override void OnDisabled()
    {
        if (found is not null)
            registry.RemoveUiElement(tutorialSceneObjectKey, group, found);
    }
}

sealed class SetInputRestrictionsStep : DirectTutorialStep
{
    [Authored] readonly bool isPanningEnabled;
    [Authored] readonly bool isEdgePanningEnabled;
    [Authored] readonly bool isZoomingEnabled;
    [Authored] readonly bool isUiDraggingEnabled;
    [Authored] readonly bool areUiObjectsInteractable;
    [Authored] readonly bool isUnitSpawningAllowed;
    [Authored] readonly bool isUnitMergingAllowed;
    [Authored] readonly bool ignoreWhitelist;
    [Inject] readonly IInputRestrictionService inputRestrictionService = null!;

    public override void Execute()
    {
        inputRestrictionService.SetPanningEnabled(isPanningEnabled);
        inputRestrictionService.SetEdgePanningEnabled(isEdgePanningEnabled);
        inputRestrictionService.SetZoomingEnabled(isZoomingEnabled);
        inputRestrictionService.SetUiObjectsInteractable(areUiObjectsInteractable);
        inputRestrictionService.SetUiDraggingEnabled(isUiDraggingEnabled);
        inputRestrictionService.SetUnitSpawningEnabled(isUnitSpawningAllowed);
        inputRestrictionService.SetUnitMergingEnabled(isUnitMergingAllowed);
        inputRestrictionService.SetIgnoreWhitelist(ignoreWhitelist);
    }
}

/// <summary>Without the blocker, touches reach the game directly: whoever drags on the board needs that.</summary>
sealed class SetInputBlockerActiveStep : DirectTutorialStep
{
    [Authored] readonly bool setActive;
    [Authored] readonly bool showHint;
    [Inject] readonly IMessageHubService messageHubService = null!;

    public override void Execute() =>
        messageHubService.Publish(new TutorialMessages.SetTutorialInputBlockerActiveMessage(setActive, showHint));
}

sealed class SetTutorialRayCastBlockerStep : DirectTutorialStep
{
    [Authored] readonly string raycastSceneObject = "";
    [Authored] readonly bool unSet;
    [Inject] readonly IMessageHubService messageHubService = null!;

    public override void Execute()
    {
        var found = unSet ? null : Scenes.FindActive(raycastSceneObject);
        if (unSet || found is not null)
            messageHubService.Publish(new TutorialMessages.UpdateTutorialGraphicsRaycasterMessage(found?.Get<UiRaycaster>()));
    }
}

sealed class SetTutorialBlockerCameraStep : DirectTutorialStep
{
    [Authored] readonly string cameraSceneObjectName = "";
    [Inject] readonly IMessageHubService messageHubService = null!;

    public override void Execute()
    {
        if (Scenes.FindActive(cameraSceneObjectName)?.Get<Camera>() is { } camera)
            messageHubService.Publish(new TutorialMessages.UpdateTutorialCameraMessage(camera));
    }
}

/// <summary>Hides a part of a screen as long as the tutorial runs, or shows it again.</summary>
sealed class SetUiElementsVisibilityStep : TutorialStep
{
    static readonly LocalLogger logger = new(LoggerGame.Game_Tutorial);

    [Authored] readonly TutorialObjectKey name;
    [Authored] readonly bool isVisible;
    [Inject] readonly ITutorialService tutorialService = null!;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;

    public override IEnumerator Run()
    {
        foreach (var (key, sceneObject) in registry.GetAllUiElements())
            if (!sceneObject.IsAlive())
                logger.Error($"The object '{key}' has gone and should have been removed from the registry.");
        tutorialService.SaveUiElementVisibility(name, isVisible);
        if (registry.GetUiElement(name)?.Get<CanvasGroup>() is { } group)
            (group.Alpha, group.BlocksRaycasts) = (isVisible ? 1 : 0, isVisible);
        yield break;
    }
}

sealed class SetSceneObjectActiveStep : DirectTutorialStep
{
    [Authored] readonly TutorialObjectKey tutorialObjectId;
    [Authored] readonly bool setActive;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;

    public override void Execute() => registry.GetUiElement(tutorialObjectId)?.SetActive(setActive);
}

/// <summary>Buttons that it has locked are free again when the tutorial is over.</summary>
sealed class ToggleButtonInteractableStep : TutorialStep
{
    [Authored] readonly List<TutorialObjectKey> buttonKeys = [];
    [Authored] readonly bool isInteractable;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;
    bool hasLocked;

    public override IEnumerator Run()
    {
        Toggle(isInteractable);
        hasLocked = !isInteractable;
        yield break;
    }

    protected override void OnDisabled()
    {
        if (hasLocked)
            Toggle(true);
    }

    void Toggle(bool on)
    {
        foreach (var key in buttonKeys)
            registry.GetUiElement(key)?.Get<DefaultButton>()?.SetInteractable(on, desaturateOnDisable: true);
    }
}

// ------------------------------------------------------------------ waiting for things and fingers

/// <summary>Names an object by its name in the scenes or by its key.</summary>
abstract class SceneObjectStep : TutorialStep
{
    [Authored] protected readonly string sceneObjectName = "";
    [Authored] protected readonly TutorialObjectKey tutorialSceneObjectKey;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;

    protected bool NamesNothing => sceneObjectName.Length == 0 && tutorialSceneObjectKey == "";

    protected SceneObject? GetSceneObject() =>
        sceneObjectName.Length > 0 ? Scenes.FindActive(sceneObjectName) : registry.GetUiElement(tutorialSceneObjectKey);
}

sealed class WaitForSceneObjectVisible : SceneObjectStep
{
    public override IEnumerator Run()
    {
        while (!NamesNothing && GetSceneObject() is not { ActiveInHierarchy: true })
            yield return Polling.Wait;
    }
}

sealed class WaitForButtonInteractableStep : SceneObjectStep
{
    static readonly LocalLogger logger = new(LoggerGame.Game_Tutorial);

    public override IEnumerator Run()
    {
        if (NamesNothing)
        {
            logger.Error($"{nameof(WaitForButtonInteractableStep)} needs {nameof(sceneObjectName)} or {nameof(tutorialSceneObjectKey)}.");
            yield break;
        }
        // The groups above do not count: a view that still opens holds its buttons.
        yield return Wait.Until(() => GetSceneObject() is { ActiveInHierarchy: true } found && found.Get<DefaultButton>() is { Interactable: true });
    }
}

static class Polling
{
    /// <summary>For whatever need not be noticed in the very frame.</summary>
    public static readonly object Wait = Engine.Wait.Seconds(0.1f);
}

/// <summary>Waits until a button was pressed; what the button does it does as always.</summary>
class WaitForButtonClickStep : TutorialStep
{
    [Authored] protected TutorialObjectKey tutorialObjectId;
    [Authored] protected int amount = 1;
    [Authored] protected bool addAndRemoveFromWhitelist;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;
    [Inject] readonly IInputRestrictionService inputRestrictionService = null!;
    SceneObject? element;
    DefaultButton? button;
    int timesClicked;

    public override IEnumerator Run()
    {
        yield return Find();
        button!.OnClick.Add(OnClick);
        if (addAndRemoveFromWhitelist)
            inputRestrictionService.AddUiElementToWhitelist(element!);
        yield return Wait.Until(() => timesClicked >= amount || HasPassed(element!));
        if (addAndRemoveFromWhitelist)
            inputRestrictionService.RemoveUiElementFromWhitelist(element!);
    }

    /// <summary>The button may well outlive its lesson.</summary>
    protected override void OnDestroyed() => button?.OnClick.Remove(OnClick);

    /// <summary>Somebody may have got past the button in another way.</summary>
    protected virtual bool HasPassed(SceneObject pressed) => false;

    /// <summary>The object may come later, and its button later still.</summary>
    IEnumerator Find()
    {
        while (button is null)
        {
            element ??= registry.GetUiElement(tutorialObjectId);
            button = element?.Find<DefaultButton>(Search.Parents);
            if (button is null)
                yield return Polling.Wait;
        }
    }

    void OnClick()
    {
        if (++timesClicked >= amount)
            button!.OnClick.Remove(OnClick);
    }
}

/// <summary>Any change of the toggle counts.</summary>
sealed class WaitForToggleClickStep : TutorialStep
{
    [Authored] readonly TutorialObjectKey tutorialObjectId;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;
    bool toggled;

    public override IEnumerator Run()
    {
        SceneObject? element = null;
        yield return Wait.Until(() => (element = registry.GetUiElement(tutorialObjectId)) is not null);
        if (element!.Find<Toggle>(Search.Parents) is not { } toggle)
            yield break;
        toggle.OnValueChanged.Add(OnToggleChanged);
        yield return Wait.Until(() => toggled);
        toggle.OnValueChanged.Remove(OnToggleChanged);
    }

    void OnToggleChanged(bool isOn) => toggled = true;
}
