using Quorvel.Data;

namespace Quorvel.StatusIndicators;

/// <summary>The badges for new content. They are not saved.</summary>
public sealed class StatusIndicatorModel
{
    readonly Dictionary<IndicatorContext, Dictionary<string, StatusIndicatorVO>> indicators =
        Enum.GetValues<IndicatorContext>().ToDictionary(context => context, _ => new Dictionary<string, StatusIndicatorVO>());

    public StatusIndicatorVO? GetIndicator(IndicatorContext context, string id) => indicators[context].GetValueOrDefault(id);
    public IReadOnlyDictionary<string, StatusIndicatorVO> GetIndicators(IndicatorContext context) => indicators[context];
    public void SetIndicator(StatusIndicatorVO indicator) => indicators[indicator.Context][indicator.Id] = indicator;
    public void RemoveIndicator(IndicatorContext context, string id) => indicators[context].Remove(id);
}
