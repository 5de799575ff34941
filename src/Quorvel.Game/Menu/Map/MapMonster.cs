using System.Collections;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Ui;

namespace Quorvel.Map;

/// <summary>A monster at its battle: it strolls, steps forward when the battle is the next one, and bursts when touched, but soon returns.</summary>
sealed class MapMonster : MapMarker
{
    const float SecondsToRespawn = 5;

    /// <summary>Null for bosses, which stand still.</summary>
    [Authored] WorldMapPath? idlePath;

    /// <summary>From the place where it idles to where it waits for the player.</summary>
    [Authored] WorldMapPath? attackPath;
    [Authored] DefaultButton button = null!;

    bool isAttacking;

    [AuthoredAction]
    public void OnClicked()
    {
        ShowVfx($"vfx_{MonsterId}_die_pve");
        Icon.Asset?.SetActive(false);
        button.Interactable = false;
        StartRoutine(ReSpawnAfterDeath());
    }

    protected override void LoadAndShow()
    {
        base.LoadAndShow();

        // It may have burst just before the map was closed.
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

        // It faces the way it came, where the player now stands.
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
