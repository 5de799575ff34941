using Quorvel.Audio;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

sealed class KillAllMonstersStep : DirectTutorialStep
{
    [Inject] readonly TutorialMonsterPresenter monsterPresenter = null!;
    [Inject] readonly IAudioService audioService = null!;
    [Inject] readonly AudioAssetCatalogue audioAssetCatalogue = null!;

    public override void Execute()
    {
        for (int i = monsterPresenter.Monsters.Count - 1; i >= 0; i--)
            monsterPresenter.KillMonster(i);
        audioService.PlaySoundEffect(audioAssetCatalogue.Battle_Monster_Death);
    }
}

/// <summary>Kills the monster that has come furthest.</summary>
sealed class KillFirstMonsterOnLaneStep : DirectTutorialStep
{
    [Inject] readonly TutorialMonsterPresenter monsterPresenter = null!;

    public override void Execute()
    {
        if (monsterPresenter.Monsters.Count > 0)
            monsterPresenter.KillMonster(0);
    }
}
