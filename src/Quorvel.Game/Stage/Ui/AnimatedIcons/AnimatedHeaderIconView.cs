using System.Collections;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Engine;
using Quorvel.ItemAnimation;

namespace Quorvel.Ui;

/// <summary>Shows the animated figure that a view is about, in the view's header.</summary>
public sealed class AnimatedHeaderIconView : Component
{
    const string LabelPrefix = "animation_header_";

    [AuthoredType("HeaderAnimation")]
    public sealed class ItemAnimationMap
    {
        [Authored] public string DefinitionId { get; private set; } = "";
        [Authored] public Animations.AnimatedIconAnimations Animation { get; private set; }
    }

    [Authored] List<ItemAnimationMap> animationMapping = [];

    IAssetLoader assets = null!;
    ICoroutineService coroutines = null!;
    AnimatedIconView? animatedIconView;
    Routine? loadCoroutine;

    [Inject]
    internal void Construct(IAssetLoader assetLoader, ICoroutineService coroutineService) => (assets, coroutines) = (assetLoader, coroutineService);

    public void ShowAnimatedHeaderIcon(string definitionId)
    {
        CleanUpView();
        loadCoroutine = coroutines.StartCoroutine(LoadAndShowUnitIllustration(definitionId));
    }

    public void CleanUpView()
    {
        coroutines.StopCoroutine(loadCoroutine);
        if (!animatedIconView.IsAlive())
            return;
        animatedIconView!.UnloadAsset();
        assets.ReleaseAssetInstance(animatedIconView.Owner);
        animatedIconView = null;
    }

    IEnumerator LoadAndShowUnitIllustration(string definitionId)
    {
        string label = LabelPrefix + definitionId;
        yield return assets.LoadAssetsByLabel<SceneObject>(label);
        if (!assets.IsAssetLoaded(label))
        {
            Diagnostics.Error($"Could not find asset for definition id {definitionId}", this);
            yield break;
        }
        animatedIconView = assets.GetAssetInstance<AnimatedIconView>(label)!;
        animatedIconView.Transform.SetParent(Transform, false);
        animatedIconView.Owner.SetActive(true);
        var animation = animationMapping.Find(map => map.DefinitionId == definitionId)?.Animation ?? Animations.AnimatedIconAnimations.Idle;
        animatedIconView.LoadAndPlayIllustration(definitionId, animation);
    }
}
