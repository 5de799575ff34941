using Quorvel.Engine;

namespace Quorvel.Battle;

/// <summary>Seats the bot at the other board of a battle.</summary>
public sealed class BotController : Component
{
    /// <summary>A match against the bot has been set up.</summary>
    public void StartBot()
    {
    }
}
