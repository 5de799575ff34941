namespace Quorvel.Engine;

/// <summary>Moves a band of light across the graphic on the same object.</summary>
public sealed class ShineEffect : UiBehaviour, IMaterialModifier
{
    static readonly int factorId = Material.Id("_EffectFactor"), widthId = Material.Id("_Width"), rotationId = Material.Id("_Rotation"),
        softnessId = Material.Id("_Softness"), brightnessId = Material.Id("_Brightness"), glossId = Material.Id("_Gloss");

    Material? material;
    bool isPlaying;
    float elapsed;

    /// <summary>The band's position, from 0 (before the graphic) to 1 (past it).</summary>
    [Authored] public float EffectFactor
    {
        get;
        set
        {
            bool appears = field <= 0 && value > 0;
            field = value;
            material?.SetFloat(factorId, value);
            if (appears) MarkGraphic();
        }
    }

    [Authored] public float Width { get; set { field = value; material?.SetFloat(widthId, value); } } = 0.25f;

    /// <summary>Degrees.</summary>
    [Authored] public float Rotation { get; set { field = value; material?.SetFloat(rotationId, value); } } = 20;
    [Authored] public float Softness { get; set { field = value; material?.SetFloat(softnessId, value); } } = 1;
    [Authored] public float Brightness { get; set { field = value; material?.SetFloat(brightnessId, value); } } = 0.7f;

    /// <summary>From 0 (brightens the graphic's own colours) to 1 (white light).</summary>
    [Authored] public float Gloss { get; set { field = value; material?.SetFloat(glossId, value); } } = 1;

    /// <summary>Seconds per pass.</summary>
    [Authored] public float Duration { get; set; } = 1;
    [Authored] public bool Loop { get; set; }

    /// <summary>Seconds between two passes.</summary>
    [Authored] public float LoopDelay { get; set; }
    [Authored] public bool PlayOnEnable { get; set; }

    void MarkGraphic() => Owner?.Get<Graphic>()?.MarkDirty();

    [AuthoredAction]
    public void Play()
    {
        (isPlaying, elapsed, EffectFactor) = (true, 0, 0);
        MarkGraphic();
    }

    [AuthoredAction]
    public void Stop()
    {
        (isPlaying, EffectFactor) = (false, 0);
        MarkGraphic();
    }

    public Material Modify(Material m)
    {
        // At rest the band is outside the graphic, which can then be drawn in one call with its neighbours.
        if (!isPlaying && EffectFactor <= 0) return m;
        if (material == null)
        {
            material = new(Shaders.Find("Shine")!);
            (EffectFactor, Width, Rotation, Softness, Brightness, Gloss) = (EffectFactor, Width, Rotation, Softness, Brightness, Gloss);
        }
        return material;
    }

    protected internal override void OnUpdate(float dt)
    {
        if (!isPlaying) return;
        elapsed += dt;
        EffectFactor = Math.Clamp(elapsed / MathF.Max(Duration, 1e-3f), 0, 1);
        if (elapsed < Duration + (Loop ? LoopDelay : 0)) return;
        if (Loop) elapsed = 0;
        else Stop();
    }

    protected internal override void OnEnabled()
    {
        if (PlayOnEnable) Play();
        else MarkGraphic();
    }

    protected internal override void OnDisabled() => Stop();
}
