using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

sealed class StartObjectivesStep : DirectTutorialStep
{
    [Inject] readonly IMessageHubService messageHubService = null!;

    public override void Execute() => messageHubService.Publish(new BattleMessages.EnableObjectivesMessage());
}
