using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.StatusIndicators;

/// <summary>One of the badges that a <see cref="StatusIndicatorView"/> may show.</summary>
[AuthoredType]
public sealed class IndicatorData
{
    [Authored] public SceneObject StatusIndicator { get; private set; } = null!;

    /// <summary>For how much is new.</summary>
    [Authored] public Text? StatusIndicatorAmountText { get; private set; }

    [Authored] public IndicatorContext Context { get; private set; }

    /// <summary>Without one, any news of the place will do.</summary>
    [Authored] public string IndicatorId { get; private set; } = "";

    /// <summary>News count only if they say what is new.</summary>
    [Authored] public bool ExpectParam { get; private set; }
}

/// <summary>Shows the first badge that has something to tell.</summary>
public sealed class StatusIndicatorView : Component
{
    [Authored] List<IndicatorData> indicators = [];

    /// <summary>Lessons that explain what the badge stands for: it shows only after them.</summary>
    [Authored] List<TutorialKeys> requiredFinishedTutorials = [];

    [Inject] readonly IStatusIndicatorDataProvider indicatorData = null!;
    [Inject] readonly ITutorialDataProvider tutorials = null!;
    [Inject] readonly IMessageHubService messageHub = null!;

    protected override void OnEnabled()
    {
        messageHub.Subscribe<StatusIndicatorMessages.StatusIndicatorChanged>(OnIndicatorChanged, this);
        messageHub.Subscribe<TutorialMessages.TutorialFinished>(_ => Refresh(), this);
        Refresh();
    }

    protected override void OnDisabled() => messageHub.UnsubscribeAll(this);

    void OnIndicatorChanged(StatusIndicatorMessages.StatusIndicatorChanged message)
    {
        if (indicators.Exists(indicator => indicator.Context == message.Context))
            Refresh();
    }

    void Refresh()
    {
        var shown = requiredFinishedTutorials.TrueForAll(tutorials.IsTutorialFinished) ? indicators.Find(indicator => CountNews(indicator) > 0) : null;

        // Several may share one badge.
        foreach (var indicator in indicators)
            indicator.StatusIndicator.SetActive(indicator.StatusIndicator == shown?.StatusIndicator);
        shown?.StatusIndicatorAmountText?.SetFormatted("{0}", CountNews(shown));
    }

    int CountNews(IndicatorData indicator)
    {
        var isWholePlace = indicator.IndicatorId.Length == 0;
        var news = indicatorData.GetIndicator(indicator.Context, isWholePlace ? StatusIndicatorVO.UnspecifiedId : indicator.IndicatorId);
        if (indicator.ExpectParam && news is { Parameters: null or { Count: 0 } })
            return 0;
        return isWholePlace ? indicatorData.CountUpdates(indicator.Context) : news?.Updates ?? 0;
    }
}
