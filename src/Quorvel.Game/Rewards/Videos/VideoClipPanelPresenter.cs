using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Videos;

/// <param name="Closed">With whether it was watched to the end. Exactly once.</param>
public sealed record VideoClipPanelUiData(Action<bool> Closed) : IUiData<VideoClipPanelUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.VideoClipPanel;
    public static VideoClipPanelUiData Sample => new(_ => { });
}

/// <summary>A short clip of our own in place of a film, with the seconds that are left.</summary>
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

    /// <summary>However it was closed: at its end, by its cross, or with everything else.</summary>
    protected override void OnClosed()
    {
        if (!isRunning)
            return;
        isRunning = false;
        UiData.Closed(left <= 0);
    }
}
