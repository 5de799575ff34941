using Quorvel.Castle;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

sealed class PublishEnableGarrisonUnitMessageStep : PublishMessageStep<CastleMessages.EnableGarrisonUnits>
{
    protected override CastleMessages.EnableGarrisonUnits Message => new CastleMessages.EnableGarrisonUnits();
}

sealed class CollectGarrisonResourcesTutorialStep : PublishMessageStep<CastleMessages.ResourceCollectRequested>
{
    protected override CastleMessages.ResourceCollectRequested Message => new CastleMessages.ResourceCollectRequested();
}

sealed class SpawnCastleTutorialMonsterStep : PublishMessageStep<TutorialMessages.SpawnTutorialCastleMonsterMessage>
{
    [Authored] readonly MonsterAsset monsterAsset = new();
    protected override TutorialMessages.SpawnTutorialCastleMonsterMessage Message => new TutorialMessages.SpawnTutorialCastleMonsterMessage(monsterAsset.MonsterId);
}

sealed class RemoveCastleTutorialMonsterStep : PublishMessageStep<TutorialMessages.RemoveTutorialCastleMonsterMessage>
{
    [Authored] readonly MonsterAsset monsterAsset = new();
    protected override TutorialMessages.RemoveTutorialCastleMonsterMessage Message => new TutorialMessages.RemoveTutorialCastleMonsterMessage(monsterAsset.MonsterId);
}
