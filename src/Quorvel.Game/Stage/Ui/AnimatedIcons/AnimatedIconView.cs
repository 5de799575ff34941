using System.Collections;
using System.Numerics;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Pools;

namespace Quorvel.Ui;

/// <summary>An animated figure in a view. The figure stands on its own stage, far from everything else, and its own camera renders it into the icon.</summary>
public sealed class AnimatedIconView : Component
{
    const string IllustrationPrefix = "animation_";
    const float InstanceOffset = 100;
    const int InstancesPerRow = 5;
    const int SmallestTexture = 128, LargestTexture = 1024;
    const float SecondsWithoutClip = 1;

    static readonly List<int> instanceSlots = [];
    static readonly Dictionary<int, RenderTexturePool> texturePoolsBySize = [];
    static SceneObject? containerRoot;

    [Authored] Transform offsetContainer = null!;
    [Authored] Transform assetContainer = null!;
    [Authored] Camera? assetCamera;

    /// <summary>If null, the figure is part of the view itself, drawn by a <see cref="FigureGraphic"/>, and needs neither stage nor camera.</summary>
    [Authored] RawImage? rawImage;
    [Authored] RectTransform scaleTransform = null!;
    [Authored] AnimatedIconScaleDefinitions? scaleDefinitions;
    [Authored] AnimatedIconVisualizationDefinitions? visualizationDefinitions;

    IAssetLoader assets = null!;
    UiRoot uiRoot = null!;
    ICoroutineService coroutines = null!;
    Animator? animator;
    string? assetId;
    int slot = -1;

    public Action? OnAssetLoaded { get; set; }
    public Transform AssetContainer => assetContainer;
    public SceneObject? Asset { get; private set; }

    /// <summary>The latest load. A newer one stops it.</summary>
    public Routine? ActiveLoadCoroutine { get; set; }

    [Inject]
    internal void Inject(IAssetLoader assetLoader, UiRoot root, ICoroutineService coroutineService) =>
        (assets, uiRoot, coroutines) = (assetLoader, root, coroutineService);

    [OnEngineStart]
    internal static void Reset()
    {
        instanceSlots.Clear();
        containerRoot = null;
        texturePoolsBySize.Clear();
    }

    protected override void OnStart()
    {
        if (assetCamera is null || rawImage is null)
            return;
        if (!containerRoot.IsAlive())
        {
            containerRoot = new SceneObject("AnimatedIconContainer");
            containerRoot.Transform.SetParent(uiRoot.Transform, false);
        }
        assetCamera.TargetTexture = GetTexturePool(ChooseTextureSize(rawImage)).GetPooledObject();
        rawImage.Texture = assetCamera.TargetTexture;
        rawImage.Owner.SetActive(assetId is not null);

        slot = ReserveSlot();
        offsetContainer.SetParent(containerRoot!.Transform, false);
        offsetContainer.LocalScale = Vector3.One;
        offsetContainer.Position = new(slot % InstancesPerRow * InstanceOffset, slot / InstancesPerRow * InstanceOffset, 0);
    }

    /// <summary>Matches the icon's size on the screen: with software rendering, five small figures at full size cost more than a whole battle.</summary>
    static int ChooseTextureSize(RawImage rawImage)
    {
        var shown = rawImage.Rect.Rect;
        float pixels = MathF.Max(shown.Width, shown.Height) * (rawImage.Find<Canvas>(Search.Parents)?.RootCanvas.ScaleFactor ?? 1);
        // Icons that have no size yet get the largest texture.
        return pixels < 1 ? LargestTexture : Math.Clamp((int)BitOperations.RoundUpToPowerOf2((uint)pixels), SmallestTexture, LargestTexture);
    }

    static RenderTexturePool GetTexturePool(int size)
    {
        if (!texturePoolsBySize.TryGetValue(size, out var pool))
            texturePoolsBySize[size] = pool = new(size, size);
        return pool;
    }

    static int ReserveSlot()
    {
        // The first slot, at the origin, belongs to the views themselves.
        int free = 1;
        while (instanceSlots.Contains(free))
            free++;
        instanceSlots.Add(free);
        return free;
    }

    public void LoadAndPlayIllustration(string definitionId, Animations.AnimatedIconAnimations animation) =>
        LoadAndPlayIllustration(definitionId, animation, Vector2.One);

    public void LoadAndPlayIllustration(string definitionId, Animations.AnimatedIconAnimations animation, Vector2 scaleOverwrite) =>
        StartLoading(LoadAndPlayAnimation(definitionId, (int)animation, IllustrationPrefix + definitionId, scaleOverwrite));

    public void LoadAndPlayUnit(string definitionId, Animations.UnitAnimations animation, bool showBackground)
    {
        StartLoading(Load());

        IEnumerator Load()
        {
            yield return LoadAndPlayAnimation(definitionId, (int)animation, definitionId, Vector2.One);
            Asset?.Find<UnitBackground>(Search.Children, inactive: true)?.SetBackgroundActive(showBackground);
        }
    }

    public void LoadAndPlayMonster(string definitionId, Animations.MonsterAnimations animation)
    {
        StartLoading(Load());

        IEnumerator Load()
        {
            yield return LoadAndPlayAnimation(definitionId, (int)animation, definitionId, Vector2.One);
            SetMoving(true);
        }
    }

    void StartLoading(IEnumerator load)
    {
        coroutines.StopCoroutine(ActiveLoadCoroutine);
        ActiveLoadCoroutine = coroutines.StartCoroutine(load);
    }

    IEnumerator LoadAndPlayAnimation(string definitionId, int animation, string newAssetId, Vector2 scaleOverwrite)
    {
        if (scaleDefinitions?.GetDefinition(definitionId) is { } definition)
        {
            scaleTransform.LocalScale = new(scaleOverwrite * definition.Scale, 1);
            scaleTransform.OffsetMin = scaleTransform.OffsetMax = new(definition.OffsetLeft, definition.OffsetBottom);
            if (definition.OverrideCameraScale && assetCamera is not null)
                assetCamera.OrthographicSize = definition.OrthoCameraSize;
        }
        if (newAssetId != assetId)
        {
            ReleaseAsset();
            yield return LoadAsset(newAssetId);
        }
        PlayAnimation(animation);
    }

    IEnumerator LoadAsset(string newAssetId)
    {
        yield return assets.LoadAssetsByLabel<SceneObject>(newAssetId);
        // Retry, because the context that was just left may have unloaded the figure.
        if (!assets.IsAssetLoaded(newAssetId))
            yield return assets.LoadAssetsByLabel<SceneObject>(newAssetId);
        if (!assets.IsAssetLoaded(newAssetId))
        {
            CoreLogger.Error(LoggerGame.Game_Ui, $"There is no figure {newAssetId} for an icon.");
            yield break;
        }

        Asset = assets.GetAssetInstance<SceneObject>(newAssetId)!;
        if (visualizationDefinitions is not null && Asset.Find<MultiVisualizationView>() is { } looks)
            looks.CurrentVisualizationName = visualizationDefinitions.GetVisualization(newAssetId).ToName();
        Asset.SetLayerRecursive((int)UiRenderLayers.RenderTexture);
        Asset.Transform.SetParent(assetContainer, false);
        // Include inactive objects, as the stage is not active yet.
        animator = Asset.Find<Animator>(Search.Children, inactive: true);
        assetId = newAssetId;
        OnAssetLoaded?.Invoke();
    }

    public void PlayAnimation(Animations.AnimatedIconAnimations animation) => PlayAnimation((int)animation);
    public void PlayAnimation(Animations.UnitAnimations animation) => PlayAnimation((int)animation);
    public void PlayAnimation(Animations.MonsterAnimations animation) => PlayAnimation((int)animation);

    public void PlayAnimation(int animation)
    {
        if (Asset is null)
            return;
        rawImage?.Owner.SetActive(true);
        offsetContainer.Owner.SetActive(true);
        Animations.Play(animator, animation);
    }

    public IEnumerator PlayAnimationAndWait(Animations.UnitAnimations animation)
    {
        PlayAnimation(animation);
        yield return null;
        while (ActiveLoadCoroutine is { IsRunning: true })
            yield return null;
        yield return Wait.Seconds(animator?.NextClip?.Length ?? SecondsWithoutClip);
    }

    public void SetMoving(bool isMoving) => animator?.SetBool(Animations.IsMovingVariable, isMoving);
    public int GetAnimatorControlState() => animator?.GetInteger(Animations.MainControlVariable) ?? 0;
    public bool GetAnimatorMoveState() => animator?.GetBool(Animations.IsMovingVariable) ?? false;

    public void UnloadAsset()
    {
        coroutines.StopCoroutine(ActiveLoadCoroutine);
        ActiveLoadCoroutine = null;
        ReleaseAsset();
    }

    void ReleaseAsset()
    {
        if (Asset.IsAlive())
            assets.ReleaseAssetInstance(Asset!);
        (Asset, assetId, animator) = (null, null, null);
        if (rawImage.IsAlive())
            rawImage!.Owner.SetActive(false);
    }

    protected override void OnDisabled()
    {
        if (offsetContainer.IsAlive())
            offsetContainer.Owner.SetActive(false);
    }

    protected override void OnDestroyed()
    {
        if (assetCamera.Alive()?.TargetTexture is { } texture)
            GetTexturePool(texture.Width).ReturnPooledObject(texture);
        instanceSlots.Remove(slot);
        if (coroutines is not null)
            UnloadAsset();
        if (offsetContainer.IsAlive())
            Destroy(offsetContainer.Owner);
    }
}
