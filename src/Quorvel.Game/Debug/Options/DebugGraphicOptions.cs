using Quorvel.Engine;
using Quorvel.Graphics;
using Quorvel.VisualEffects;

namespace Quorvel.Debug;

/// <summary>Most of these settings are stored without any effect, as the world is flat.</summary>
[DebugCategory("Graphics")]
public sealed class DebugGraphicOptions : DebugCustomOptions<DebugGraphicOptions>
{
    public enum FpsEnum { VeryLow = 7, Low = 15, Normal = 30, High = 60 }
    public enum TextureQualityEnum { Low = 0, Medium = 1, High = 2 }

    [DebugEntry("FPS")]
    public FpsEnum Fps { get => (FpsEnum)App.TargetFrameRate; set => App.TargetFrameRate = (int)value; }

    [DebugEntry("Quality Level", Min = 0, Max = 5)]
    public int QualityLevel { get => Quality.Level; set => Quality.Level = value; }

    [DebugEntry("Shadow Resolution")]
    public ShadowResolution ShadowResolution { get => Quality.ShadowResolution; set => Quality.ShadowResolution = value; }

    [DebugEntry("Shadow Quality")]
    public ShadowMode ShadowMode { get => Quality.Shadows; set => Quality.Shadows = value; }

    [DebugEntry("Anisotropic Filtering")]
    public AnisotropicFiltering AnisotropicFiltering { get => Quality.AnisotropicFiltering; set => Quality.AnisotropicFiltering = value; }

    [DebugEntry("Texture Quality")]
    public TextureQualityEnum TextureQuality
    {
        get => (TextureQualityEnum)(2 - Quality.TextureLimit);
        set => Quality.TextureLimit = 2 - (int)value;
    }

    [DebugEntry("Enable VFX")]
    public bool EnableVfx { get => Get<VisualEffectService>().EnableVisualEffects; set => Get<VisualEffectService>().EnableVisualEffects = value; }

    [DebugEntry("Enable Water Refractions")]
    public bool EnableWaterRefractions
    {
        get => Components.First<WaterController>()?.IsUsingRefractions == true;
        set => Components.First<WaterController>()?.SetUseRefractions(value);
    }

    [DebugEntry("Enable Cloud Shadows")]
    public bool EnableCloudShadows { get => CloudShadowController.IsShowingCloudShadows; set => CloudShadowController.EnableCloudShadows(value); }
}
