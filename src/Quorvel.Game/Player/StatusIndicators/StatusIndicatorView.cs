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

    /// <summary>Shows the number of updates.</summary>
    [Authored] public Text? StatusIndicatorAmountText { get; private set; }

    [Authored] public IndicatorContext Context { get; private set; }

    /// <summary>If empty, updates of all the context's indicators count.</summary>
    [Authored] public string IndicatorId { get; private set; } = "";

    /// <summary>Whether to ignore updates without parameters.</summary>
    [Authored] public bool ExpectParam { get; private set; }
}

/// <summary>Shows the first badge that has updates.</summary>
public sealed class StatusIndicatorView : Component
{
    [Authored] List<IndicatorData> indicators = [];

    /// <summary>The badge stays hidden until these tutorials, which explain it, are finished.</summary>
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

        // Several indicators may share one badge.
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
