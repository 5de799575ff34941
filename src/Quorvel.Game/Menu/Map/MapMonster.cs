using System.Collections;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Ui;

namespace Quorvel.Map;

/// <summary>A pest at its battle: it strolls, steps forward when its turn has come, and bursts when it is touched, though not for long.</summary>
sealed class MapMonster : MapMarker
{
    const string DieEffect = "vfx_monster_die_pve";
    const float SecondsToRespawn = 5;

    /// <summary>Bosses stay where they are.</summary>
    [Authored] WorldMapPath? idlePath;

    /// <summary>From where it idles to where it waits for the player.</summary>
    [Authored] WorldMapPath? attackPath;
    [Authored] DefaultButton button = null!;

    bool isAttacking;

    [AuthoredAction]
    public void OnClicked()
    {
        ShowVfx(DieEffect);
        Icon.Asset?.SetActive(false);
        button.Interactable = false;
        StartRoutine(ReSpawnAfterDeath());
    }

    protected override void LoadAndShow()
    {
        base.LoadAndShow();

        // It may have burst just before the player left the map.
        Icon.Asset?.SetActive(true);
        button.Interactable = true;
        if (isAttacking)
            ShowAtLastPosition();
        else if (idlePath is not null)
            StartTravel(idlePath, PathType.PingPong);
    }

    public void StartAttack()
    {
        if (attackPath is null)
            return;
        isAttacking = true;
        ShowAtLastPosition();
    }

    void ShowAtLastPosition()
    {
        ShowAtPosition(attackPath!.End);

        // It has come from where the player stands now.
        Face(attackPath.Start.X - attackPath.End.X);
        Icon.PlayAnimation(Animations.MonsterAnimations.Idle);
    }

    IEnumerator ReSpawnAfterDeath()
    {
        yield return Wait.Seconds(SecondsToRespawn);
        button.Interactable = true;
        Icon.Asset?.SetActive(true);
        Icon.PlayAnimation(Animations.MonsterAnimations.Idle);
    }
}
