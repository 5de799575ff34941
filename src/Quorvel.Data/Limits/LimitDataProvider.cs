namespace Quorvel.Data;

public interface ILimitDataProvider
{
    /// <summary>The amount lies within the limit; both bounds belong to it.</summary>
    bool CheckLimit(LimitType type, long checkAmount);

    /// <summary>The player's limit or, as long as he has none of his own, the one the game design starts with.</summary>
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
