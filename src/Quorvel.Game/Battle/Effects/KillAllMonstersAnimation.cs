using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Battle;

/// <summary>Bursts the remaining monsters after a victory, one after another and ever faster, starting with the one closest to the larder.</summary>
public sealed class KillAllMonstersAnimation : Component
{
    const int FewMonsters = 3;

    [Authored] MonsterPresenter monsterPresenter = null!;
    [Authored] SceneObject? onAnimationStart, onAnimationEnd;

    // Seconds.
    [Authored] float endTimeout = 0.5f;
    [Authored] float killBaseInterval = 0.2f;
    [Authored] float killDecrement = 0.01f;

    [Inject] readonly IMessageHubService messageHubService = null!;
    [Inject] readonly IAudioService audioService = null!;
    [Inject] readonly AudioAssetCatalogue audioAssetCatalogue = null!;

    protected override void OnEnabled()
    {
        onAnimationStart?.SetActive(false);
        onAnimationEnd?.SetActive(false);
        messageHubService.Subscribe<BattleMessages.TriggerKillAllMonstersAnimationMessage>(TriggerResultAnimation, this);
    }

    protected override void OnDisabled() => messageHubService.UnsubscribeAll(this);

    void TriggerResultAnimation(BattleMessages.TriggerKillAllMonstersAnimationMessage message)
    {
        onAnimationStart?.SetActive(true);
        var monsters = monsterPresenter.GetViews().Values.OrderByDescending(monster => monster.PathPosition).ToList();
        var sequence = new Sequence();
        var interval = killBaseInterval;
        foreach (var monster in monsters)
        {
            sequence.Call(() => Kill(monster)).Wait(interval);
            interval = MathF.Max(killDecrement, interval - killDecrement);
        }

        sequence.Call(() => onAnimationEnd?.SetActive(true))
            .Wait(monsters.Count < FewMonsters ? endTimeout * 2 : endTimeout)
            .Call(message.Callback)
            .On(this);
    }

    void Kill(MonsterView monster)
    {
        audioService.PlaySoundEffect(audioAssetCatalogue.Battle_Monster_Death);
        monster.Release(releaseInstantly: false);
    }
}
