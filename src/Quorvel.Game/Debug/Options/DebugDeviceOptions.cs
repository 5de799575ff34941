using Quorvel.Core;
using Quorvel.Localization;
using Quorvel.Settings;
using Quorvel.Ui;

namespace Quorvel.Debug;

[DebugCategory("Debug - Settings")]
public sealed class DebugDeviceOptions : DebugCustomOptions<DebugDeviceOptions>
{
    [DebugEntry(Category = "Debug - Native Prompts")]
    public void ShowRatingPrompt() => Get<IUiService>().OpenUi(UiViews.Catalogue.AppRatingPopup, UiLayers.Popups);

    /// <summary>Shows the alert that reports a failure. Like a real one, it ends a running tutorial.</summary>
    [DebugEntry("Show Alert", Category = "Debug - Native Prompts")]
    public void ShowAlert() => Publish(new AlertMessages.ShowAlertMessage(
        Loca.GetText(LocaKeys.Base.Generic.Info), "Only a test.", ButtonText: null, ButtonAction: null,
        ShowSupportButton: false, ShowDeleteAccountButton: false, TraceId: null));

    [DebugEntry("Clear player settings")]
    public void ClearPlayerSettings() => Get<ISettingsService>().DeleteAll();

    [DebugEntry("Simulate Low Memory Warning")]
    public void SimulateLowMemoryWarning() => Publish(new ApplicationMessages.SimulatedLowMemoryWarningMessage());
}
