namespace Quorvel.Core;

/// <summary>Something with luck of its own: a player, a match, a reward.</summary>
public interface ISeedProvider
{
    long GetRandomSeed();
}
