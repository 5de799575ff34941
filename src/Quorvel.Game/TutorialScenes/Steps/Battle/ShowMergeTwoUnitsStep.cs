using System.Collections;
using Quorvel.Battle;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>Shows the hand dragging one of the player's units onto another one.</summary>
sealed class ShowMergeTwoUnitsStep : TutorialStep
{
    [Authored] readonly string unitType1 = "";
    [Authored] readonly string unitType2 = "";
    [Authored] readonly float animationDuration;
    [Inject] readonly SimulationController simulationController = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;
    [Inject] readonly IUiService uiService = null!;

    public override IEnumerator Run()
    {
        yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
        IReadOnlyUnitEntity? first = null, second = null;
        yield return Wait.Until(() =>
            (first = FindOwn(unitType1, except: null)) is not null && (second = FindOwn(unitType2, except: first)) is not null);
        yield return uiService.OpenUiAsync(UiViews.Catalogue.TutorialPanel, UiLayers.Tutorial, new TutorialPanelUiData
        {
            ShowHand = true,
            IsDrag = true,
            HandStartTutorialObjectId = BoardPositions.GetTutorialKey(first!.Position),
            OverrideStartObjectUiSpace = true,
            HandTargetTutorialObjectId = BoardPositions.GetTutorialKey(second!.Position),
            OverrideTargetObjectUiSpace = true,
            HandDragAnimationDuration = animationDuration,
        });
    }

    IReadOnlyUnitEntity? FindOwn(string unitType, IReadOnlyUnitEntity? except)
    {
        var player = playerProvider.GetOwnPlayerId();
        foreach (var unit in simulationController.CurrentFrame.State.Units)
            if (unit.OwnerId == player && unit.DefinitionId == unitType && unit.EntityId != except?.EntityId)
                return unit;
        return null;
    }
}
