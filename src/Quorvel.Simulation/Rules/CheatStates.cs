using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Switches that the debug panel sets and the battle's rules look at.</summary>
public static class CheatStates
{
    /// <summary>Forces frenzy mode on or off.</summary>
    public static bool? FrenzyModeActive { get; set; }

    /// <summary>Ends the battle with this winner.</summary>
    public static PlayerId? WinnerId { get; set; }

    public static bool UnlimitedHearts { get; set; }

    /// <summary>The opponent made on the device does nothing.</summary>
    public static bool BotDisabled { get; set; }

    /// <summary>On the map every battle can be played, whatever has been won before.</summary>
    public static bool AllMapEncountersAvailable { get; set; }

    /// <summary>Monsters show whether an own unit reaches them.</summary>
    public static bool RangeDebugIndicatorEnabled { get; set; }

    /// <summary>Beginners are shown how to place heroes also where no rival waits.</summary>
    public static bool HintHandInPvE { get; set; }

    /// <summary>A game that starts anew starts without cheats.</summary>
    public static void Reset()
    {
        (FrenzyModeActive, WinnerId) = (null, null);
        UnlimitedHearts = BotDisabled = AllMapEncountersAvailable = RangeDebugIndicatorEnabled = HintHandInPvE = false;
    }
}
