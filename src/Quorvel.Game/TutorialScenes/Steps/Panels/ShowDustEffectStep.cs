using Quorvel.Assets;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.SceneObjects;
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
            ShowOver(target);
    }

    /// <summary>The camera that shows the target draws the dust, in front of the target.</summary>
    void ShowOver(SceneObject target)
    {
        var dust = assetLoader.GetAssetInstance<ItemAnimationContainer>(Dust)!;
        dust.Transform.Position = target.Rect is { } rect ? rect.TransformPoint(new(rect.Rect.Center, 0)) : target.Transform.Position;
        dust.Owner.SetLayerRecursive(target.Layer);
        var puffs = dust.Find<ParticleSystem>()!;
        (puffs.SortingLayer, puffs.SortingOrder) = target.Find<Canvas>(Search.Parents)?.RootCanvas is { Mode: not CanvasMode.World } canvas
            ? (canvas.SortingLayer, canvas.SortingOrder + 1)
            : (VisualEffectView.OnTopLayer, 0);
        dust.ActionOnFinish = ActionOnFinish.Destroy;
        dust.Play();
    }
}
