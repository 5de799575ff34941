using System.Collections;
using Quorvel.Core;

namespace Quorvel.Battle;

/// <summary>The battle that is played, or about to be.</summary>
public sealed class BattleInitModel
{
    MatchConfig? matchConfig;

    /// <summary>The loading screen has shown who fights, and is gone.</summary>
    public bool PlayerIntroductionComplete { get; set; }

    /// <summary>From the moment the battle was asked for until all of it is there.</summary>
    public bool BattleIsLoading { get; private set; }

    /// <summary>Both players are known. A listener that is made after the message finds it here.</summary>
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
