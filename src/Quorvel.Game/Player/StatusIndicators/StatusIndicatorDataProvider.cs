using Quorvel.Data;

namespace Quorvel.StatusIndicators;

public interface IStatusIndicatorDataProvider
{
    StatusIndicatorVO? GetIndicator(IndicatorContext context, string id = StatusIndicatorVO.UnspecifiedId);

    /// <summary>Also true if none of the context's indicators has updates.</summary>
    bool HasAnyIndicator(IndicatorContext context);

    /// <summary>The indicator's number of updates.</summary>
    int GetIndicatorAmount(IndicatorContext context, string id = StatusIndicatorVO.UnspecifiedId);

    /// <summary>The number of updates of all the context's indicators.</summary>
    int CountUpdates(IndicatorContext context);
}

public sealed class StatusIndicatorDataProvider(StatusIndicatorModel model) : IStatusIndicatorDataProvider
{
    public StatusIndicatorVO? GetIndicator(IndicatorContext context, string id) => model.GetIndicator(context, id);
    public bool HasAnyIndicator(IndicatorContext context) => model.GetIndicators(context).Count > 0;
    public int GetIndicatorAmount(IndicatorContext context, string id) => GetIndicator(context, id)?.Updates ?? 0;
    public int CountUpdates(IndicatorContext context) => model.GetIndicators(context).Values.Sum(indicator => indicator.Updates);
}
