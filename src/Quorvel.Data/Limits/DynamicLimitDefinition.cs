namespace Quorvel.Data;

/// <summary>What a limit bounds. The names are the ids of the limits' definitions.</summary>
public enum LimitType
{
    LimitTradingTokens = 0,
    LimitTradingGoods = 1,
}

/// <summary>The bounds with which a player starts; its id is the name of its <see cref="LimitType"/>.</summary>
public sealed class DynamicLimitDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    public long InitialMax { get; set; }
    public long InitialMin { get; set; }

    public LimitType LimitType => Enum.Parse<LimitType>(DefinitionId);
}
