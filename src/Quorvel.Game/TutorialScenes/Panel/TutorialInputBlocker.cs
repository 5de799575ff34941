using System.Numerics;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Localization;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>Covers everything while a tutorial runs, receives all touches, and forwards only those that the tutorial allows.</summary>
public sealed class TutorialInputBlocker : UiPresenter,
    IPointerDown, IPointerUp, IPointerClick, IDrag, IDrop, IPointerEnter, IPointerExit, IBeginDrag, IEndDrag, IInitializeDrag,
    ITouchFilter
{
    const string BattleUiTag = "BattleUi";

    [Authored] readonly Graphic blockerImage = null!;
    [Inject] readonly IInputRestrictionDataProvider inputRestriction = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IUiService uiService = null!;

    readonly List<PointerHit> raycastResult = [];
    readonly List<SceneObject> sceneObjectHits = [];

    /// <summary>Only set in battles, where touches are forwarded differently.</summary>
    UiRaycaster? uiRaycaster;
    Camera? gameCamera;
    TutorialCharacterContainerView? tutorialCharacterContainer;
    bool showHint;

    /// <summary>In battles, the button that was pressed: a click must start and end on the same one.</summary>
    DefaultButton? pressedButton;

    protected override void OnEnabled()
    {
        blockerImage.Enabled = showHint = true;
        // Always searched again, because with the raycaster of an earlier battle no touch would reach the menu.
        uiRaycaster = Scenes.FindByTag(BattleUiTag)?.Get<UiRaycaster>();
        gameCamera = Cameras.Main;
        messageHub.Subscribe<TutorialMessages.UpdateTutorialGraphicsRaycasterMessage>(message => uiRaycaster = message.Raycaster, this);
        messageHub.Subscribe<TutorialMessages.UpdateTutorialCameraMessage>(message => gameCamera = message.TutorialCamera, this);
        messageHub.Subscribe<TutorialMessages.SetTutorialInputBlockerActiveMessage>(
            message => (blockerImage.Enabled, showHint) = (message.Active, message.ShowHint), this);
        uiService.OpenUi(UiViews.Catalogue.FloatingTextPanel);
    }

    protected override void OnDisabled() => messageHub.UnsubscribeAll(this);

    public void OnPointerDown(PointerEvent e)
    {
        pressedButton = null;
        PassOn<IPointerDown>(e);
    }

    public void OnPointerUp(PointerEvent e) => PassOn<IPointerUp>(e);
    public void OnPointerClick(PointerEvent e) => PassOn<IPointerClick>(e);
    public void OnDrag(PointerEvent e) => PassOn<IDrag>(e);
    public void OnDrop(PointerEvent e) => messageHub.Publish(new TutorialMessages.WhitelistedTutorialObjectDroppedMessage());

    // Not forwarded: nothing below the blocker scrolls or shows hover effects.
    public void OnPointerEnter(PointerEvent e) { }
    public void OnPointerExit(PointerEvent e) { }
    public void OnBeginDrag(PointerEvent e) { }
    public void OnEndDrag(PointerEvent e) { }
    public void OnInitializeDrag(PointerEvent e) { }

    public bool LetsThrough(SceneObject target) =>
        inputRestriction.IsUiObjectInteractable(target) || inputRestriction.IsUiObjectInteractable(target.Find<TutorialSceneObject>(Search.Parents)?.Owner ?? target);

    void PassOn<T>(PointerEvent e) where T : class
    {
        if (uiRaycaster.IsAlive())
            PassOnInBattle<T>(e);
        else
            PassOnInMenu<T>(e);
    }

    /// <summary>Buttons receive the event. For objects on the board, only a message is published.</summary>
    void PassOnInBattle<T>(PointerEvent e) where T : class
    {
        if (!gameCamera.IsAlive())
            return;
        raycastResult.Clear();
        sceneObjectHits.Clear();
        uiRaycaster!.Cast(e, raycastResult);
        // Buttons that stand on the board have a canvas of their own.
        PointerSystem.RaycastAll(e, raycastResult);
        foreach (var hit in raycastResult)
            sceneObjectHits.Add(hit.Object);
        var point = gameCamera.ScreenToWorld(new(e.Position, 0));
        if (HitAreas.Cast(new(point.X, point.Y), -Vector2.UnitY) is { } area)
            sceneObjectHits.Add(area.Object);

        foreach (var hit in sceneObjectHits)
        {
            if (hit.Find<DefaultButton>(Search.Parents) is { } button && inputRestriction.IsUiObjectInteractable(button.Owner))
            {
                if (typeof(T) == typeof(IPointerDown))
                    pressedButton = button;
                else if (typeof(T) == typeof(IPointerClick) && button != pressedButton)
                    return;
                if (button.Interactable)
                    messageHub.Publish(new TutorialMessages.WhitelistedTutorialObjectClickedMessage(button.Owner));
                PointerSystem.Execute<T>(button.Owner, e);
                return;
            }
            if (hit.Find<TutorialSceneObject>(Search.Parents) is { } thing && inputRestriction.IsUiObjectInteractable(thing.Owner))
            {
                messageHub.Publish(new TutorialMessages.WhitelistedTutorialObjectClickedMessage(thing.Owner));
                return;
            }
        }
    }

    void PassOnInMenu<T>(PointerEvent e) where T : class
    {
        raycastResult.Clear();
        PointerSystem.RaycastAll(e, raycastResult);
        if (!tutorialCharacterContainer.IsAlive())
            tutorialCharacterContainer = Components.First<TutorialCharacterContainerView>();
        bool explains = typeof(T) == typeof(IPointerUp) && tutorialCharacterContainer is not { HasActiveSpeechBubble: true };
        bool hitsControl = false;
        foreach (var hit in raycastResult)
        {
            if (hit.Object == blockerImage.Owner)
                continue;
            if (inputRestriction.IsUiObjectInteractable(hit.Object))
            {
                PointerSystem.Execute<T>(hit.Object, e);
                return;
            }
            hitsControl |= hit.Object.Find<DefaultButton>(Search.Parents) is not null || hit.Object.Find<Toggle>(Search.Parents) is not null;
        }
        if (explains && hitsControl && showHint)
            messageHub.Publish(new FloatingTextMessages.SpawnFloatingTextMessage(Loca.GetText(LocaKeys.Base.Tutorial.UiBlocked), IsLocaId: false));
    }
}
