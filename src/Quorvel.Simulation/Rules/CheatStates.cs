using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Cheats that are set in the debug panel.</summary>
public static class CheatStates
{
    /// <summary>Forces frenzy mode on or off, unless null.</summary>
    public static bool? FrenzyModeActive { get; set; }

    /// <summary>Ends the battle with this winner, unless null.</summary>
    public static PlayerId? WinnerId { get; set; }

    public static bool UnlimitedHearts { get; set; }

    /// <summary>Stops the bot from acting.</summary>
    public static bool BotDisabled { get; set; }

    /// <summary>Makes every battle on the map playable, regardless of progress.</summary>
    public static bool AllMapEncountersAvailable { get; set; }

    /// <summary>Marks the monsters that are in range of the player's units.</summary>
    public static bool RangeDebugIndicatorEnabled { get; set; }

    /// <summary>Shows beginners how to place units in PvE battles, too.</summary>
    public static bool HintHandInPvE { get; set; }

    /// <summary>Turns all cheats off, because they must not survive a restart of the game.</summary>
    public static void Reset()
    {
        (FrenzyModeActive, WinnerId) = (null, null);
        UnlimitedHearts = BotDisabled = AllMapEncountersAvailable = RangeDebugIndicatorEnabled = HintHandInPvE = false;
    }
}
