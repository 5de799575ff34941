using System.Collections;
using Quorvel.Assets;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

sealed class SpawnSpecificMonsterStep : TutorialStep
{
    [Authored] readonly string templateName = "";
    [Authored] readonly string optionalTutorialObjectKey = "";
    [Authored] readonly string optionalTutorialObjectGroup = "";
    [Inject] readonly TutorialMonsterPresenter monsterPresenter = null!;
    [Inject] readonly IAssetLoader assetLoader = null!;

    public override IEnumerator Run()
    {
        yield return assetLoader.LoadAssetsByLabel<SceneObject>(templateName);
        monsterPresenter.SpawnMonster(templateName, optionalTutorialObjectKey, optionalTutorialObjectGroup);
    }
}
