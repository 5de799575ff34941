using Quorvel.Application;
using Quorvel.Core;

namespace Quorvel.Battle;

/// <summary>The door to every battle.</summary>
public sealed class BattleInitService(BattleInitModel model, IMessageHubService messageHub)
{
    public MatchConfig MatchConfig => model.GetConfig();

    /// <summary>Leaves wherever the game is and goes into this battle.</summary>
    public void EnterBattle(MatchConfig config)
    {
        model.SetConfig(config);

        // The loading screen opens while the place before is still being left, and stays until the battle is there.
        model.SetBattleLoading(true);
        model.PlayerIntroductionComplete = false;
        messageHub.Publish(new GameStateMessages.ChangeStateMessage(GameStateEvents.EnterBattleModeState));
    }

    /// <summary>Forgets the battle that is left. Whoever leaves it for another one has put that in its place: nobody has met there yet.</summary>
    public void ExitBattle()
    {
        if (model.IsMatchContextCreated)
            model.SetConfig(null);
    }
}
