using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

sealed class ShowDustEffectStep : DirectTutorialStep
{
    const string Dust = "VFX_DropDust";
    static readonly LocalLogger logger = new(LoggerGame.Game_Tutorial);

    [Authored] readonly TutorialObjectKey tutorialSceneObjectKey;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;
    [Inject] readonly IAssetLoader assetLoader = null!;

    public override void Execute()
    {
        if (tutorialSceneObjectKey == "")
            logger.Log($"{nameof(ShowDustEffectStep)}: the key is empty.");
        else if (registry.GetUiElement(tutorialSceneObjectKey) is not { } target)
            logger.Log($"{nameof(ShowDustEffectStep)}: there is no object '{tutorialSceneObjectKey}'.");
        else
            assetLoader.GetAssetInstance<SceneObject>(Dust)!.Transform.Position = target.Transform.Position;
    }
}
