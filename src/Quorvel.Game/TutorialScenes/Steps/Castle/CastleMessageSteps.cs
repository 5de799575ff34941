using Quorvel.Castle;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

sealed class PublishEnableGarrisonUnitMessageStep : TellStep<CastleMessages.EnableGarrisonUnits>
{
    protected override CastleMessages.EnableGarrisonUnits Message => new CastleMessages.EnableGarrisonUnits();
}

sealed class CollectGarrisonResourcesTutorialStep : TellStep<CastleMessages.ResourceCollectRequested>
{
    protected override CastleMessages.ResourceCollectRequested Message => new CastleMessages.ResourceCollectRequested();
}

sealed class SpawnCastleTutorialMonsterStep : TellStep<TutorialMessages.SpawnTutorialCastleMonsterMessage>
{
    [Authored] readonly MonsterAsset monsterAsset = new();
    protected override TutorialMessages.SpawnTutorialCastleMonsterMessage Message => new TutorialMessages.SpawnTutorialCastleMonsterMessage(monsterAsset.MonsterId);
}

sealed class RemoveCastleTutorialMonsterStep : TellStep<TutorialMessages.RemoveTutorialCastleMonsterMessage>
{
    [Authored] readonly MonsterAsset monsterAsset = new();
    protected override TutorialMessages.RemoveTutorialCastleMonsterMessage Message => new TutorialMessages.RemoveTutorialCastleMonsterMessage(monsterAsset.MonsterId);
}
