using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.VisualEffects;

/// <summary>Fits an effect to the size of its target, and makes the target wobble and glow for a second.</summary>
public sealed class VisualEffectBuildingHelper : Component
{
    readonly List<SpriteRenderer> pictures = [];
    readonly List<ParticleSystem> particleSystems = [];

    /// <summary>An optional glow behind the target, scaled to its size.</summary>
    [Authored] SpriteRenderer? additionalGlow;
    [Authored] float glowScale = 1.5f;

    /// <summary>Over one second: the strength of the glow, and the factor by which the target gets wider.</summary>
    [Authored] Curve glowCurve = Curve.Constant(0), wobbleAnimation = Curve.Constant(1);
    [Authored] Color glowColor = Color.White;
    [Authored] bool animateGlow, animateTransform;

    Transform? target;
    Vector3 restScale;
    RectF bounds;
    float animationProgress;
    bool isGlowing;

    [AuthoredAction]
    public void OnVfxStarted(VisualEffectStartEventArgs args)
    {
        // The previous target may still be wobbling.
        Cleanup();
        target = args.Parameters?.ReferenceTransform;
        if (target is null)
            return;
        pictures.Clear();
        target.Owner.FindAll(pictures);
        if (pictures.Count == 0)
        {
            target = null;
            return;
        }

        restScale = target.LocalScale;
        bounds = pictures[0].Bounds;
        foreach (var picture in pictures)
        {
            var other = picture.Bounds;
            bounds = RectF.FromMinMax(Vector2.Min(bounds.Min, other.Min), Vector2.Max(bounds.Max, other.Max));
        }
        Transform.Position = new(bounds.Center, Transform.Position.Z);
        if (additionalGlow is not null)
            additionalGlow.Transform.LocalScale = new(bounds.Size * glowScale, 1);
        particleSystems.Clear();
        FindAll(particleSystems);
        foreach (var particles in particleSystems)
            particles.ShapeScale = new(bounds.Size, 1);
        animationProgress = 0;
    }

    protected override void OnUpdate(float dt)
    {
        if (target is null)
            return;
        if (animationProgress >= 1 || !target.Owner.IsAlive())
        {
            Cleanup();
            return;
        }
        if (animateTransform)
            target.LocalScale = restScale * GetWobble(bounds.Size, wobbleAnimation.Evaluate(animationProgress));
        if (animateGlow)
            Glow(glowCurve.Evaluate(animationProgress));
        animationProgress += dt;
    }

    /// <summary>Large targets grow by the same amount as small ones: a house that doubled in size would fill the street.</summary>
    public static Vector3 GetWobble(Vector2 size, float wobble) => new(GetRelativeScaleFactor(size.X, wobble), MathF.Pow(2 - wobble, 0.7f), 1);

    /// <summary>The multiplier that makes a length grow by (factor - 1) units.</summary>
    public static float GetRelativeScaleFactor(float scale, float factor) => (scale + factor - 1) / scale;

    void Glow(float strength)
    {
        isGlowing = true;
        var light = new Effects(0, 0, 0, strength);
        foreach (var picture in pictures)
            picture.Effects = light;
        if (additionalGlow is not null)
            additionalGlow.Color = glowColor.WithAlpha(strength);
    }

    void Cleanup()
    {
        if (isGlowing)
            Glow(0);
        isGlowing = false;
        if (animateTransform && target is not null && target.Owner.IsAlive())
            target.LocalScale = restScale;
        target = null;
    }

    protected override void OnDisabled() => Cleanup();
}
