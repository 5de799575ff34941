using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Holds the battle, or lets it go on. It is also what sets the small fight of the intro going.</summary>
sealed class PauseBattleStep : DirectTutorialStep
{
    [Authored] readonly bool pauseBattle;
    [Inject] readonly IMessageHubService messageHubService = null!;

    public override void Execute() => messageHubService.Publish(new BattleMessages.PauseBattleMessage(pauseBattle));
}
