using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>One look of an entity.</summary>
public sealed class VisualizationView : Component
{
    public const string ShootSpeedName = "ShootSpeed";

    /// <summary>A shot is over shortly before the next one begins.</summary>
    public const float SpeedFactorBias = 0.95f;

    static readonly int shootSpeed = Animator.Id(ShootSpeedName);

    Material? afterFlash;
    bool isFlashing;
    double calmUntil;

    [Authored] public ItemAnimationContainer ItemAnimationContainer { get; private set; } = null!;
    [Authored] public Animator? Animator { get; private set; }

    /// <summary>Seconds, as it was drawn.</summary>
    [Authored] public float ShootAnimationLength { get; private set; }

    /// <summary>In drawing order.</summary>
    [Authored] public Renderer[] Renderers { get; private set; } = [];

    /// <summary>For all of them. What has a look stands over the ground and all that lies on it.</summary>
    [Authored] public string SortingLayerName { get; private set; } = "Unit";

    /// <summary>Who is hit all the time would flicker.</summary>
    [Authored] float secondsBetweenFlashes;

    protected override void OnCreated() => SetSortingLayer(SortingLayerName);

    /// <summary>Who shoots quickly also moves quickly; nobody moves more slowly than he was drawn.</summary>
    public void SetShootInterval(float interval)
    {
        float speed = MathF.Max(1, ShootAnimationLength / interval * SpeedFactorBias);
        Animator?.SetFloat(shootSpeed, speed);
        ItemAnimationContainer.SpeedMultiplier = speed;
    }

    /// <summary>Draws it over all that came before.</summary>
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

    /// <summary>White for a blink: a hit must be felt. Clips switch it on and off.</summary>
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
