using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Offline;

namespace Quorvel.StatusIndicators;

public interface IStatusIndicatorService
{
    void ReplaceIndicator(StatusIndicatorVO indicator);
    void ReplaceIndicator(IndicatorContext context, string id, int updates);

    /// <summary>More news, on top of what is there.</summary>
    void AddUpdate(IndicatorContext context, int newUpdates);

    /// <inheritdoc cref="AddUpdate(IndicatorContext, int)"/>
    void AddUpdate(IndicatorContext context, string id, int newUpdates);

    void RemoveIndicator(IndicatorContext context, string id);

    /// <summary>The player has looked at these things.</summary>
    void MarkAsSeen(IndicatorContext context, List<string> parameters);
}

/// <summary>Changes the badges, and tells those who show them.</summary>
public sealed class StatusIndicatorService(StatusIndicatorModel model, IMessageHubService messageHub, IDateTimeProvider time) : IStatusIndicatorService
{
    public void ReplaceIndicator(StatusIndicatorVO indicator)
    {
        model.SetIndicator(indicator);
        PublishChange(indicator.Context);
    }

    public void ReplaceIndicator(IndicatorContext context, string id, int updates) =>
        ReplaceIndicator(new(context, id, updates, time.UtcNow, Parameters: null));

    public void AddUpdate(IndicatorContext context, int newUpdates) => AddUpdate(context, StatusIndicatorVO.UnspecifiedId, newUpdates);

    public void AddUpdate(IndicatorContext context, string id, int newUpdates)
    {
        var indicator = model.GetIndicator(context, id) ?? new(context, id, Updates: 0, LastSeen: DateTime.MinValue, Parameters: null);
        ReplaceIndicator(indicator with { Updates = indicator.Updates + newUpdates });
    }

    public void RemoveIndicator(IndicatorContext context, string id)
    {
        model.RemoveIndicator(context, id);
        PublishChange(context);
    }

    /// <summary>Whoever stands in for the server answers with a badge that has nothing new.</summary>
    public void MarkAsSeen(IndicatorContext context, List<string> parameters) =>
        messageHub.Publish(new OfflineModeMessages.MarkStatusIndicatorSeenMessage(context, parameters));

    void PublishChange(IndicatorContext context) => messageHub.Publish(new StatusIndicatorMessages.StatusIndicatorChanged(context));
}
