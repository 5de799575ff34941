namespace Quorvel.Data;

/// <summary>A behaviour of a resource. Traits are game design: the same for all players, and immutable.</summary>
public interface ITrait;

/// <summary>A trait's state for one of the player's resources.</summary>
public interface ITraitData;

/// <summary>The player can own <paramref name="Max"/> at most.</summary>
public sealed record CappingTrait(long Min, long Max) : ITrait;

/// <summary>The player can own as much as a limit allows, which can be raised. A <see cref="CappingTrait"/> takes precedence.</summary>
public sealed record DynamicLimitTrait(DynamicLimitDefinition LimitDefinition) : ITrait;

/// <summary>The resource regenerates while it is below <paramref name="MaxAmount"/>.</summary>
/// <param name="IsReset">Whether a period that was interrupted by reaching the maximum starts again, instead of continuing.</param>
public sealed record RegeneratingTrait(long MaxAmount, long AmountPerDuration, bool IsReset, TimeSpan Duration) : ITrait;

public sealed class RegeneratingTraitData : ITraitData
{
    /// <summary>The start of the current period; <see cref="DateTime.MinValue"/> if none is running.</summary>
    public DateTime LastUpdate { get; set; }
}

public sealed record CronRegeneratingTrait(long MaxAmount, long AmountPerDuration, string Cron) : ITrait;

public sealed class CronRegeneratingTraitData : ITraitData
{
    public DateTime LastUpdate { get; set; }
    public DateTime NextUpdate { get; set; }
}

/// <summary>The resource can be bought with the one of that ID, one for one.</summary>
public sealed record ConversionTrait(string Resource) : ITrait;

public sealed record TradingTrait(float ExchangeRate) : ITrait;

public sealed record NotSmallerZeroTrait : ITrait;

/// <summary>Marks the currency that would be sold for real money.</summary>
public sealed record PremiumTrait : ITrait;

/// <summary>The resource represents the cards of this unit. The first one unlocks the unit.</summary>
public sealed record UnitCardResourceTrait(UnitDefinition UnitDefinition) : ITrait;

/// <summary>The resource counts as progress on these ladders.</summary>
public sealed record LadderResourceTrait(List<string> LadderIds) : ITrait;

/// <summary>For traits without state.</summary>
public sealed class EmptyTraitData : ITraitData;
