using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.Battle;

/// <summary>Offers to sell the tapped unit, with a button that stays beside it.</summary>
[UpdateOrder(BattlePresenter.UpdateOrder + 1)]
public sealed class UnitSellPresenter : Component
{
    [Authored] Button unitSellButton = null!;

    /// <summary>Marks the unit, as the button touches four slots.</summary>
    [Authored] SceneObject mark = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly SimulationController simulationController = null!;
    [Inject] readonly ITutorialDataProvider tutorialDataProvider = null!;

    UnitView? focusedUnit;
    PlayerId owner;

    public void ShowSellButton(PlayerId playerId, UnitView unitView, Vector3 unitPosition)
    {
        if (!tutorialDataProvider.IsTutorialFinished(TutorialKeys.FirstBattle))
            return;

        (focusedUnit, owner) = (unitView, playerId);
        Transform.Position = unitPosition;
        Show(true);
    }

    public void HideSellButton()
    {
        if (focusedUnit is null)
            return;
        focusedUnit = null;
        Show(false);
    }

    protected override void OnCreated() => Show(false);

    protected override void OnUpdate(float dt)
    {
        if (focusedUnit is null)
            return;
        if (focusedUnit.IsAlive() && focusedUnit.Owner.ActiveInHierarchy)
            Transform.Position = focusedUnit.Transform.Position;
        else
            HideSellButton();
    }

    void Show(bool isOffered)
    {
        unitSellButton.Owner.SetActive(isOffered);
        mark.SetActive(isOffered);
    }

    [AuthoredAction]
    public void SellUnit()
    {
        if (focusedUnit is not { } unit)
            return;
        HideSellButton();
        messageHub.Publish(new BattleMessages.SellUnitMessage(simulationController.CurrentFrame.Tick, owner, unit.EntityId));
    }
}
