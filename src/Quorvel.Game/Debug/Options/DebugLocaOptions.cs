using Quorvel.Localization;

namespace Quorvel.Debug;

/// <summary>All of these options restart the game with different texts.</summary>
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

    /// <summary>If off, every translated text is shown as "%%%", so that untranslated ones stand out.</summary>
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
