using Quorvel.Core;

namespace Quorvel.Data;

public interface ILimitService
{
    void IncreaseLimit(LimitType type, long maxIncrease, long minIncrease);

    /// <summary>Adds limits. Of several with the same type, the first stays in force, as the game may have raised it since.</summary>
    void Update(List<DynamicLimit> limits);
}

public sealed class LimitService(LimitModel model, ILimitDataProvider limits, IMessageHubService messageHub) : ILimitService
{
    public void IncreaseLimit(LimitType type, long maxIncrease, long minIncrease)
    {
        var limit = limits.GetLimit(type);
        if (model.GetLimitByType(type) is null)
            Update([limit]);

        limit.Max += maxIncrease;
        limit.Min += minIncrease;
        messageHub.Publish(new LimitMessages.LimitChangedMessage(limit));
    }

    public void Update(List<DynamicLimit> limits) => model.Limits.AddRange(limits);
}

/// <summary>The player's own limits. Only used by the limit services.</summary>
public sealed class LimitModel
{
    public List<DynamicLimit> Limits { get; } = [];

    public DynamicLimit? GetLimitByType(LimitType type) => Limits.Find(limit => limit.Type == type);
}

public static class LimitMessages
{
    public sealed record LimitChangedMessage(DynamicLimit DynamicLimit) : IMessage;
}
