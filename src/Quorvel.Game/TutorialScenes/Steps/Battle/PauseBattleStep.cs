using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Pauses or resumes the battle. Also starts the intro's small fight.</summary>
sealed class PauseBattleStep : DirectTutorialStep
{
    [Authored] readonly bool pauseBattle;
    [Inject] readonly IMessageHubService messageHubService = null!;

    public override void Execute() => messageHubService.Publish(new BattleMessages.PauseBattleMessage(pauseBattle));
}
