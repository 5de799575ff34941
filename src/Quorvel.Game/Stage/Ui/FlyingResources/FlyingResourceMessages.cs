using Quorvel.Core;
using Quorvel.Data;
using Quorvel.ItemAnimation;

namespace Quorvel.Ui;

public static class FlyingResourceMessages
{
    /// <summary>Makes icons of a gain fly to its counter.</summary>
    /// <param name="Definition">A resource or a spell.</param>
    /// <param name="TargetId">The counter, which adds what arrives.</param>
    /// <param name="ResourceValue">The value of each unit of the amount.</param>
    /// <param name="OnFinished">Called for every icon, with the definition's id and whether the counter still existed.</param>
    public sealed record ShowFlyingResource(
        GameDesignDefinition Definition, FlyingResourceOrigin Origin, TargetId TargetId, int ResourceValue, long Amount, Action<string, bool>? OnFinished)
        : IMessage;
}
