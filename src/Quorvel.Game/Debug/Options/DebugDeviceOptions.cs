using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ErrorTracking;
using Quorvel.Graphics;
using Quorvel.InputRestrictions;
using Quorvel.Localization;
using Quorvel.Settings;
using Quorvel.Ui;
using Quorvel.Videos;
using Quorvel.VisualEffects;

namespace Quorvel.Debug;

[DebugCategory("Debug - Settings")]
public sealed class DebugDeviceOptions : DebugCustomOptions<DebugDeviceOptions>
{
    [DebugEntry(Category = "Debug - Native Prompts")]
    public void ShowRatingPrompt() => Get<IUiService>().OpenUi(UiViews.Catalogue.AppRatingPopup, UiLayers.Popups);

    /// <summary>As it comes when something has gone wrong: it ends a tutorial.</summary>
    [DebugEntry("Show Alert", Category = "Debug - Native Prompts")]
    public void ShowAlert() => Publish(new AlertMessages.ShowAlertMessage(
        Loca.GetText(LocaKeys.Base.Generic.Info), "Only a test.", ButtonText: null, ButtonAction: null,
        ShowSupportButton: false, ShowDeleteAccountButton: false, TraceId: null));

    [DebugEntry("Clear player settings")]
    public void ClearPlayerSettings() => Get<ISettingsService>().DeleteAll();

    [DebugEntry("Simulate Low Memory Warning")]
    public void SimulateLowMemoryWarning() => Publish(new ApplicationMessages.SimulatedLowMemoryWarningMessage());
}

[DebugCategory("Display")]
public sealed class DebugDisplayOptions : DebugCustomOptions<DebugDisplayOptions>
{
    /// <summary>For recordings.</summary>
    [DebugEntry("Show touch visualization")]
    public bool ShowTouchVisualization
    {
        get => Get<CustomTouchInput>().FingerTexture is not null;
        set => Get<CustomTouchInput>().FingerTexture = value ? Packaged.Load<Sprite>("touch_visualization_circle") : null;
    }

    [DebugEntry("Multi Touch")]
    public bool MultiTouchEnabled { get => TouchInput.MultiTouchEnabled; set => TouchInput.MultiTouchEnabled = value; }
}

/// <summary>Logs errors on purpose.</summary>
[DebugCategory("Debug - ErrorTracking")]
public sealed class DebugErrorTracking : DebugCustomOptions<DebugErrorTracking>
{
    [DebugEntry("Log ErrorTracking Exception")]
    public void LogErrorTrackingException() => ErrorTrackingHelper.LogErrorTrackingTestException();

    [DebugEntry("Log Error")]
    public void LogError() => ErrorTrackingHelper.LogTestError();
}

/// <summary>All of them start the game anew, in another disguise.</summary>
[DebugCategory("Debug - Loca")]
public sealed class DebugLocaOptions : DebugCustomOptions<DebugLocaOptions>
{
    bool localisationsVisible = true, useDebugNumbers;

    [DebugEntry]
    public bool ShowDevLocalisation
    {
        get => LocalizationSettings.Instance.DebugSettings.ShowLocaFromDevJsont;
        set
        {
            LocalizationSettings.Instance.DebugSettings.ShowLocaFromDevJsont = value;
            DebugAccountSessionOptions.Instance.Relogin();
        }
    }

    /// <summary>Off: every text that is translated shows as "%%%", so that the others stand out.</summary>
    [DebugEntry]
    public bool ToggleLocalisation
    {
        get => localisationsVisible;
        set
        {
            localisationsVisible = value;
            DebugAccountSessionOptions.Instance.Relogin();
        }
    }

    [DebugEntry]
    public bool UseDebugNumbers
    {
        get => useDebugNumbers;
        set
        {
            NumberLocalization.SetDebugMode(useDebugNumbers = value);
            DebugAccountSessionOptions.Instance.Relogin();
        }
    }

    public override bool OnLoaded()
    {
        Get<CoreLocalizationService>().SetConverter(
            new CustomValueFormatter(), localisationsVisible ? new DebugValueConverter(LocalizationSettings.Instance) : new FindHardcodedTextValueConverter());
        return true;
    }
}

[DebugCategory("Video")]
public sealed class DebugVideoRewardOptions : DebugCustomOptions<DebugVideoRewardOptions>
{
    /// <summary>Off: none can be had, as on a day without any.</summary>
    [DebugEntry("Videos available", 0)]
    public bool AreVideosAvailable { get => Get<PlaceholderVideoAgent>().IsAvailable; set => Get<PlaceholderVideoAgent>().IsAvailable = value; }

    [DebugEntry("Log Agent Integration Status", 1)]
    public void LogAgentIntegrationStatus() => Get<VideoRewardService>().LogIntegration();
}

/// <summary>A flat world has no use for most of these: they are kept, without effect.</summary>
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
