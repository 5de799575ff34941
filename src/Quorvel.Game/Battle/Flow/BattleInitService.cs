using Quorvel.Application;
using Quorvel.Core;

namespace Quorvel.Battle;

/// <summary>Enters and leaves battles.</summary>
public sealed class BattleInitService(BattleInitModel model, IMessageHubService messageHub)
{
    public MatchConfig MatchConfig => model.GetConfig();

    /// <summary>Leaves the current state of the game and enters a battle.</summary>
    public void EnterBattle(MatchConfig config)
    {
        model.SetConfig(config);

        // The loading screen opens while the previous state is still being left, and stays until the battle is loaded.
        model.SetBattleLoading(true);
        model.PlayerIntroductionComplete = false;
        messageHub.Publish(new GameStateMessages.ChangeStateMessage(GameStateEvents.EnterBattleModeState));
    }

    /// <summary>Clears the battle that was left. If the player left it for another battle, that one is already set, and is kept: its players are not known yet.</summary>
    public void ExitBattle()
    {
        if (model.IsMatchContextCreated)
            model.SetConfig(null);
    }
}
