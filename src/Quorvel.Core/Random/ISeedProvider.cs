namespace Quorvel.Core;

/// <summary>An object with a random seed of its own, such as a player, a match or a reward.</summary>
public interface ISeedProvider
{
    long GetRandomSeed();
}
