namespace Quorvel.Ui;

/// <summary>Gains on their way to the counters: the player owns them already, but no counter shows them yet.</summary>
public interface IFlyingResourceDataProvider
{
    int GetActiveFlyingResourceAmount(string resourceId);
    bool HasActiveFlyingResources();
}

public sealed class FlyingResourceModel : IFlyingResourceDataProvider
{
    /// <summary>More icons at once are a cloud that nobody can read.</summary>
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

    /// <summary>As few icons as show the whole amount in round numbers: 1234 is 12 hundreds and 34 ones.</summary>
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
