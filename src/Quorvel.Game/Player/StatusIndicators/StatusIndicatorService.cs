using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Offline;

namespace Quorvel.StatusIndicators;

public interface IStatusIndicatorService
{
    void ReplaceIndicator(StatusIndicatorVO indicator);
    void ReplaceIndicator(IndicatorContext context, string id, int updates);

    /// <summary>Adds to the indicator's number of updates.</summary>
    void AddUpdate(IndicatorContext context, int newUpdates);

    /// <inheritdoc cref="AddUpdate(IndicatorContext, int)"/>
    void AddUpdate(IndicatorContext context, string id, int newUpdates);

    void RemoveIndicator(IndicatorContext context, string id);

    /// <summary>Marks the given parameters as seen.</summary>
    void MarkAsSeen(IndicatorContext context, List<string> parameters);
}

/// <summary>Changes the badges, and publishes a message for the views.</summary>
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

    /// <summary>Only publishes a request: the server, or its offline stand-in, answers with the updated indicator.</summary>
    public void MarkAsSeen(IndicatorContext context, List<string> parameters) =>
        messageHub.Publish(new OfflineModeMessages.MarkStatusIndicatorSeenMessage(context, parameters));

    void PublishChange(IndicatorContext context) => messageHub.Publish(new StatusIndicatorMessages.StatusIndicatorChanged(context));
}
