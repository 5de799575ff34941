using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>One look of an entity.</summary>
public sealed class VisualizationView : Component
{
    public const string ShootSpeedName = "ShootSpeed";

    /// <summary>Makes the shooting animation slightly slower than the shooting interval requires.</summary>
    public const float SpeedFactorBias = 0.95f;

    static readonly int shootSpeed = Animator.Id(ShootSpeedName);

    Material? afterFlash;
    bool isFlashing;
    double calmUntil;

    [Authored] public ItemAnimationContainer ItemAnimationContainer { get; private set; } = null!;
    [Authored] public Animator? Animator { get; private set; }

    /// <summary>In seconds, at normal speed.</summary>
    [Authored] public float ShootAnimationLength { get; private set; }

    /// <summary>In drawing order.</summary>
    [Authored] public Renderer[] Renderers { get; private set; } = [];

    /// <summary>The sorting layer of all renderers. The default one is above the ground and everything on it.</summary>
    [Authored] public string SortingLayerName { get; private set; } = "Unit";

    /// <summary>Prevents flickering under continuous hits.</summary>
    [Authored] float secondsBetweenFlashes;

    protected override void OnCreated() => SetSortingLayer(SortingLayerName);

    /// <summary>Speeds up the animations to match the shooting interval. They never play slower than normal.</summary>
    public void SetShootInterval(float interval)
    {
        float speed = MathF.Max(1, ShootAnimationLength / interval * SpeedFactorBias);
        Animator?.SetFloat(shootSpeed, speed);
        ItemAnimationContainer.SpeedMultiplier = speed;
    }

    /// <summary>Draws the look above everything that was moved to the top before.</summary>
    public void MoveToTop(ref int currentTop)
    {
        foreach (var r in Renderers) r.SortingOrder = currentTop++;
    }

    public void SetSortingLayer(string name)
    {
        foreach (var r in Renderers) r.SortingLayer = name;
    }

    public void SetSpriteMaterial(Material? material)
    {
        if (isFlashing) afterFlash = material;
        else Draw(material);
    }

    void Draw(Material? material)
    {
        foreach (var r in Renderers) r.SharedMaterial = material;
    }

    /// <summary>Briefly turns the look white to show a hit. Animation clips switch it on and off.</summary>
    [AuthoredAction]
    public void Flash(bool on)
    {
        if (on == isFlashing || Renderers.Length == 0 || (on && Time.Now < calmUntil)) return;
        isFlashing = on;
        if (on) (afterFlash, calmUntil) = (Renderers[0].SharedMaterial, Time.Now + secondsBetweenFlashes);
        Draw(on ? Shaders.Shared(nameof(Flash)) : afterFlash);
    }

    protected override void OnDisabled() => Flash(false);
}
