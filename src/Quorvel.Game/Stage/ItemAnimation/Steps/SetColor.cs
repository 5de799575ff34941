using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Fades linearly. The eases have no effect.</summary>
sealed class SetColor : AbstractAnimationStepWithDuration
{
    static readonly string[] easeNames = ["R", "G", "B", "A"];

    [Authored] bool useStartColor = true;
    [Authored] Color startColor, endColor;
    [Authored] SpriteRenderer? optionalSpriteRenderer;
    [Authored] Graphic? optionalGraphic;
    [Authored] Material? optionalMaterial;
    [Authored] CanvasGroup? optionalCanvasGroup;

    protected override string[] EaseNames => easeNames;

    protected override void OnStartAnimation()
    {
        base.OnStartAnimation();
        if (useStartColor) Set(startColor);
        else startColor = Get();
    }

    protected override bool UpdateAnimation(float delta, out float rest)
    {
        bool runs = base.UpdateAnimation(delta, out rest);
        Set(Color.Lerp(startColor, endColor, Math.Clamp(NormalizedTime, 0, 1)));
        return runs;
    }

    void Set(Color color)
    {
        if (optionalSpriteRenderer != null) optionalSpriteRenderer.Color = color;
        if (optionalGraphic != null) optionalGraphic.Color = color;
        optionalMaterial?.SetColor(MainColor, color);
        if (optionalCanvasGroup != null) optionalCanvasGroup.Alpha = color.A;
    }

    Color Get()
    {
        if (optionalSpriteRenderer != null) return optionalSpriteRenderer.Color;
        if (optionalGraphic != null) return optionalGraphic.Color;
        if (optionalMaterial != null) return optionalMaterial.GetColor(MainColor);
        return optionalCanvasGroup != null ? Color.White.WithAlpha(optionalCanvasGroup.Alpha) : Color.Clear;
    }

    static readonly int MainColor = Material.Id("_Color");
}

/// <summary>Tints all sprites of the container, for example to let a monster emerge from a dark hole.</summary>
sealed class SetTint : AbstractAnimationStepWithDuration
{
    [Authored] Color startColor = Color.White, endColor = Color.White;

    protected override string[] EaseNames { get; } = ["Color"];

    protected override bool UpdateAnimation(float delta, out float rest)
    {
        bool runs = base.UpdateAnimation(delta, out rest);
        var color = Color.Lerp(startColor, endColor, Math.Clamp(NormalizedTime, 0, 1));
        foreach (var renderer in Container.Renderers)
            if (renderer is SpriteRenderer picture) picture.Color = color;
        return runs;
    }
}
