using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Videos;

/// <param name="Closed">Called exactly once, with whether the clip was watched to the end.</param>
public sealed record VideoClipPanelUiData(Action<bool> Closed) : IUiData<VideoClipPanelUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.VideoClipPanel;
    public static VideoClipPanelUiData Sample => new(_ => { });
}

/// <summary>A short built-in clip that replaces a real video, with a countdown.</summary>
public sealed class VideoClipPanelPresenter : UiPresenter<VideoClipPanelUiData>
{
    [Authored] float seconds = 8;
    [Authored] Text countdown = null!;
    [Authored] Image progress = null!;

    float left;
    bool isRunning;

    protected override void OnSetInitialData() => (left, isRunning) = (seconds, true);

    protected override void OnUpdate(float dt)
    {
        if (!isRunning)
            return;
        left -= Time.UnscaledDelta;
        progress.FillAmount = 1 - Math.Clamp(left / seconds, 0, 1);
        countdown.SetFormatted("{0}", Math.Max(1, (int)MathF.Ceiling(left)));
        if (left <= 0)
            Close();
    }

    /// <summary>Runs for every way of closing: the clip's end, the close button, or the closing of all views.</summary>
    protected override void OnClosed()
    {
        if (!isRunning)
            return;
        isRunning = false;
        UiData.Closed(left <= 0);
    }
}
