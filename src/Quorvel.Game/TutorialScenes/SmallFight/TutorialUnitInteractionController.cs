using System.Numerics;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Lets one finger drag a hero onto an equal one. The input blocker reports when an allowed hero is touched, and when the finger is released.</summary>
public sealed class TutorialUnitInteractionController : Component
{
    [Authored] readonly TutorialUnitPresenter tutorialUnitPresenter = null!;
    [Authored] readonly BoardPositions playerBoardPositions = null!;
    [Authored] readonly Camera gameCamera = null!;
    [Inject] readonly IMessageHubService messageHubService = null!;
    [Inject] readonly IInputRestrictionDataProvider inputRestrictionDataProvider = null!;

    TutorialUnit? heldUnit;
    bool interactionBlocked = true, allowedToDrop;

    protected override void OnEnabled()
    {
        messageHubService.Subscribe<TutorialMessages.WhitelistedTutorialObjectClickedMessage>(
            message => interactionBlocked = message.SceneObject.Find<UnitView>(Search.Parents) is not null, this);
        messageHubService.Subscribe<TutorialMessages.WhitelistedTutorialObjectDroppedMessage>(_ => allowedToDrop = true, this);
    }

    protected override void OnDisabled() => messageHubService.UnsubscribeAll(this);

    protected override void OnUpdate(float dt)
    {
        if (interactionBlocked || TouchInput.Instance.Fingers is not [var finger])
            return;
        if (finger.Up)
        {
            Drop(finger);
            (interactionBlocked, allowedToDrop) = (true, false);
        }
        else if (heldUnit is null)
            PickUp(finger);
        else
            heldUnit.View.Position = GetWorldPoint(finger.ScreenPosition) with { Z = heldUnit.View.Position.Z };
    }

    void PickUp(Finger finger)
    {
        if (!finger.Down || FindUnit(finger.StartScreenPosition) is not { } unit)
            return;
        heldUnit = unit;
        unit.View.PickUp();
        unit.View.MoveToTop(true);
        foreach (var other in tutorialUnitPresenter.Units)
        {
            if (TutorialUnitPresenter.CanMerge(unit, other))
                other.View.Invite();
            else if (other != unit)
                tutorialUnitPresenter.SetUnitDisabled(other, true);
        }
    }

    void Drop(Finger finger)
    {
        if (heldUnit is not { } unit)
            return;
        heldUnit = null;
        unit.View.MoveToTop(false);
        foreach (var other in tutorialUnitPresenter.Units)
        {
            tutorialUnitPresenter.SetUnitDisabled(other, false);
            other.View.Rest();
        }

        bool isMerge = allowedToDrop
            && FindUnit(finger.ScreenPosition) is { } target
            && inputRestrictionDataProvider.IsObjectWhitelisted(target.TutorialSceneObject.Owner)
            && TutorialUnitPresenter.CanMerge(unit, target);
        if (isMerge)
            tutorialUnitPresenter.MergeUnits(unit, FindUnit(finger.ScreenPosition)!);
        else
            unit.View.GlideTo(playerBoardPositions.GetUnitWorldPosition(unit.BoardPosition));
    }

    TutorialUnit? FindUnit(Vector2 screenPosition) =>
        playerBoardPositions.GetUnitBoardPosition(GetWorldPoint(screenPosition), out var slot) ? tutorialUnitPresenter.GetUnit(slot!) : null;

    Vector3 GetWorldPoint(Vector2 screenPosition) => gameCamera.ScreenToWorld(new(screenPosition, 0));
}
