namespace Quorvel.Data;

public interface ILimitDataProvider
{
    /// <summary>Whether the amount is within the limit, including both bounds.</summary>
    bool CheckLimit(LimitType type, long checkAmount);

    /// <summary>The player's limit, or the initial one from the game design if the player has none yet.</summary>
    DynamicLimit GetLimit(LimitType type);
}

public sealed class LimitDataProvider(LimitModel model, IGameDefinitionDataProvider definitions) : ILimitDataProvider
{
    public bool CheckLimit(LimitType type, long checkAmount)
    {
        var limit = GetLimit(type);
        return limit.Min <= checkAmount && checkAmount <= limit.Max;
    }

    public DynamicLimit GetLimit(LimitType type)
    {
        if (model.GetLimitByType(type) is { } limit)
            return limit;

        var initial = definitions.Get<DynamicLimitDefinition>(type.ToString());
        return new DynamicLimit(type, initial.InitialMax, initial.InitialMin);
    }
}
