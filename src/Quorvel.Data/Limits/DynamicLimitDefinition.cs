namespace Quorvel.Data;

/// <summary>What a limit applies to. The names are the IDs of the limits' definitions.</summary>
public enum LimitType
{
    LimitTradingTokens = 0,
    LimitTradingGoods = 1,
}

/// <summary>The player's initial bounds. The ID is the name of the <see cref="LimitType"/>.</summary>
public sealed class DynamicLimitDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    public long InitialMax { get; set; }
    public long InitialMin { get; set; }

    public LimitType LimitType => Enum.Parse<LimitType>(DefinitionId);
}
