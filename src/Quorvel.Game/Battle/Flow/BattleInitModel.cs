using System.Collections;
using Quorvel.Core;

namespace Quorvel.Battle;

/// <summary>The current battle, or the one about to begin.</summary>
public sealed class BattleInitModel
{
    MatchConfig? matchConfig;

    /// <summary>Whether the loading screen has introduced the players and closed.</summary>
    public bool PlayerIntroductionComplete { get; set; }

    /// <summary>True from the request for a battle until it is completely loaded.</summary>
    public bool BattleIsLoading { get; private set; }

    /// <summary>Whether both players are known, for listeners created after the message that announces it.</summary>
    public bool IsMatchContextCreated { get; set; }

    public void SetConfig(MatchConfig? newConfig)
    {
        IsMatchContextCreated = false;
        if (newConfig is not null && matchConfig is not null)
            CoreLogger.Warning(LoggerGame.Game_Battle, "m_MatchConfig is already set.");
        matchConfig = newConfig;
    }

    public MatchConfig GetConfig() => matchConfig ?? throw new InvalidOperationException("m_MatchConfig is null.");

    public bool HasConfig() => matchConfig is not null;

    public void SetBattleLoading(bool isLoading) => BattleIsLoading = isLoading;

    public IEnumerator AwaitBattleLoading()
    {
        while (BattleIsLoading)
            yield return null;
    }
}
