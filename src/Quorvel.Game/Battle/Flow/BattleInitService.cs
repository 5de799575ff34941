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
        messageHub.Publish(new GameStateMessages.ChangeStateMessage(GameStateEvents.EnterBattleModeState));
    }

    /// <summary>Forgets the battle; its scene has been left.</summary>
    public void ExitBattle() => model.SetConfig(null);
}
