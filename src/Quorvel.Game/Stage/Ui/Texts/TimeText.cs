using System.Globalization;
using Quorvel.Engine;
using Quorvel.Localization;

namespace Quorvel.Ui;

public enum TimeTextFormat
{
    Default = 0,
    MilitaryTime = 1,
    VerbosePairs = 2,
}

/// <summary>Shows a duration in the player's language.</summary>
public class TimeText : Component
{
    const string DefaultIconName = "clock_embossed_pos";

    [Authored] bool showDurationIcon;
    [Authored] string iconName = DefaultIconName;
    [Authored] TimeTextFormat timeFormat;

    /// <summary>The key of the text around the time. If empty, only the time is shown.</summary>
    [Authored] string locaKey = "";
    [Authored(From = Search.Self)] Text textComponent = null!;

    /// <summary>null while the label shows something else.</summary>
    protected TimeSpan? ShownTime { get; set; }

    public void SetTime(TimeSpan duration)
    {
        // Countdowns call this every frame, but the text changes only once per second, and even less often if it includes hours or days.
        var time = Loca.GetHumanizedDuration(duration);
        if (timeFormat != TimeTextFormat.MilitaryTime && time.TotalHours >= 1)
            time = time.Days > 0 ? new(time.Days, time.Hours, 0, 0) : new(time.Hours, time.Minutes, 0);
        if (time == ShownTime)
            return;
        UpdateLabel(FormatTime(time));
        ShownTime = time;
    }

    /// <summary>Shows a duration, with the improved one below it.</summary>
    public void SetImprovedTime(TimeSpan currentDuration, TimeSpan improvedDuration) => UpdateLabel(string.Format(
        CultureInfo.InvariantCulture, UiConstants.ValueChangedFormat, FormatTime(currentDuration), FormatTime(improvedDuration)));

    public void SetLocaKey(string key)
    {
        locaKey = key;
        UpdateLabel();
    }

    public void SetTextColor(Color color) => textComponent.Color = color;

    string FormatTime(TimeSpan time) =>
        timeFormat == TimeTextFormat.MilitaryTime ? Loca.GetMilitaryTime(time) : Loca.GetTime(time, timeFormat == TimeTextFormat.VerbosePairs);

    void UpdateLabel(params string[] values)
    {
        string text = locaKey.Length == 0 ? string.Concat(values) : values.Length == 0 ? Loca.GetText(locaKey) : Loca.GetText(locaKey, [.. values]);
        string icon = showDurationIcon ? IconFactory.GetInlineIcon(iconName) : "";
        textComponent.Content = icon + text;
        ShownTime = null;
    }
}
