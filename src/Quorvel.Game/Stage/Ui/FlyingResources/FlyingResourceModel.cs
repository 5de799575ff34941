namespace Quorvel.Ui;

/// <summary>Gains whose icons are still flying to the counters. The player already owns them, but no counter includes them yet.</summary>
public interface IFlyingResourceDataProvider
{
    int GetActiveFlyingResourceAmount(string resourceId);
    bool HasActiveFlyingResources();
}

public sealed class FlyingResourceModel : IFlyingResourceDataProvider
{
    /// <summary>The most icons of the same value; more would be unreadable.</summary>
    public const int MaxAmountOfFlyingResources = 100;

    readonly Dictionary<string, int> activeFlyingResourceAmount = [];

    public int GetActiveFlyingResourceAmount(string resourceId) => activeFlyingResourceAmount.GetValueOrDefault(resourceId);

    public bool HasActiveFlyingResources()
    {
        foreach (int amount in activeFlyingResourceAmount.Values)
            if (amount > 0) return true;
        return false;
    }

    internal void ChangeActiveFlyingResourceAmount(string resourceId, int delta) =>
        activeFlyingResourceAmount[resourceId] = GetActiveFlyingResourceAmount(resourceId) + delta;

    /// <summary>Splits an amount into a few icons with round values: 1234 gives 12 hundreds and 34 ones.</summary>
    internal static IEnumerable<(int Count, int Worth)> Split(long amount)
    {
        while (amount > 0)
        {
            int worth = 1;
            while (amount / worth > MaxAmountOfFlyingResources) worth *= 10;
            yield return ((int)(amount / worth), worth);
            amount %= worth;
        }
    }
}
