namespace Quorvel.Data;

/// <summary>One way in which a resource behaves. Traits are game design: the same for everybody, and never changed.</summary>
public interface ITrait;

/// <summary>What a trait remembers for one resource of the player.</summary>
public interface ITraitData;

/// <summary>The player can own <paramref name="Max"/> at most.</summary>
public sealed record CappingTrait(long Min, long Max) : ITrait;

/// <summary>The player can own what a limit allows, and limits can be raised. A <see cref="CappingTrait"/> comes first.</summary>
public sealed record DynamicLimitTrait(DynamicLimitDefinition LimitDefinition) : ITrait;

/// <summary>The resource grows by itself while it is below <paramref name="MaxAmount"/>.</summary>
/// <param name="IsReset">A period that was interrupted by reaching the maximum starts afresh, where it would otherwise continue.</param>
public sealed record RegeneratingTrait(long MaxAmount, long AmountPerDuration, bool IsReset, TimeSpan Duration) : ITrait;

public sealed class RegeneratingTraitData : ITraitData
{
    /// <summary>The start of the running period; <see cref="DateTime.MinValue"/> while none runs.</summary>
    public DateTime LastUpdate { get; set; }
}

public sealed record CronRegeneratingTrait(long MaxAmount, long AmountPerDuration, string Cron) : ITrait;

public sealed class CronRegeneratingTraitData : ITraitData
{
    public DateTime LastUpdate { get; set; }
    public DateTime NextUpdate { get; set; }
}

/// <summary>Can be bought with the resource of that id, one for one.</summary>
public sealed record ConversionTrait(string Resource) : ITrait;

public sealed record TradingTrait(float ExchangeRate) : ITrait;

public sealed record NotSmallerZeroTrait : ITrait;

/// <summary>The currency that real money buys elsewhere.</summary>
public sealed record PremiumTrait : ITrait;

/// <summary>The resource counts the cards of this unit; the first one unlocks it.</summary>
public sealed record UnitCardResourceTrait(UnitDefinition UnitDefinition) : ITrait;

/// <summary>The resource counts as progress on these ladders.</summary>
public sealed record LadderResourceTrait(List<string> LadderIds) : ITrait;

/// <summary>For traits that have nothing to remember.</summary>
public sealed class EmptyTraitData : ITraitData;
