using System.Collections;
using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

sealed class SpawnSpecificTutorialUnitStep : TutorialStep
{
    [Authored] readonly string templateName = "";
    [Authored] readonly bool useSpecificPosition;
    [Authored] readonly IntVector2 position;
    [Authored] readonly int mergeRank = 1;
    [Inject] readonly TutorialUnitPresenter unitPresenter = null!;
    [Inject] readonly IAssetLoader assetLoader = null!;

    public override IEnumerator Run()
    {
        yield return assetLoader.LoadAssetsByLabel<SceneObject>(templateName);
        if (useSpecificPosition)
            unitPresenter.SpawnUnit(templateName, new(gridIndex: 0, position, lockedByTutorial: false), mergeRank);
        else
            unitPresenter.SpawnUnitAtRandomPosition(templateName, mergeRank);
    }
}
