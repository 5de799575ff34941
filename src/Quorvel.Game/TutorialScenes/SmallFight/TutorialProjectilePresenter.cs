using System.Collections;
using Quorvel.Audio;
using Quorvel.Battle;
using Quorvel.Engine;
using Quorvel.ItemAnimation;

namespace Quorvel.TutorialScenes;

/// <summary>The projectiles of the small fight, and their effects on monsters.</summary>
public sealed class TutorialProjectilePresenter : TutorialEntityPresenter
{
    [Authored] readonly TutorialMonsterPresenter tutorialMonsterPresenter = null!;
    [Authored] readonly TutorialUnitPresenter tutorialUnitPresenter = null!;
    [Authored] readonly LightningMageBoltView? lightningMageBoltView;

    readonly List<TutorialProjectile> projectiles = [];
    float battleTime;

    /// <summary>The two ends of the last lightning bolt.</summary>
    Transform? bolt1, bolt2;

    /// <summary>The flight time in seconds.</summary>
    [Authored] public float ProjectileDuration { get; set; } = 0.15f;
    public override IEnumerable<TutorialEntity> Entities => projectiles;

    public IEnumerator Init() => LoadAssets();

    public void SpawnProjectile(TutorialUnit source, string templateName)
    {
        projectiles.Add(new(baseEntityTemplateName, templateName, source, ProjectileDuration, Transform, OnProjectileArrived));
        audioService.PlaySoundEffect(GetShotSound(source.EntityId));
    }

    AudioContainer GetShotSound(string unitId) => unitId switch
    {
        "unit_lightningMage" => audioAssetCatalogue.Battle_Unit_LightningMage_Attack,
        "unit_frost" or "unit_coldMage" => audioAssetCatalogue.Battle_Unit_ColdMage_Attack,
        "unit_fireMage" => audioAssetCatalogue.Battle_Unit_FireMage_Attack,
        "unit_priestess" or "unit_poisoner" or "unit_crystalmancer" or "unit_alchemist" or "unit_chemist" =>
            audioAssetCatalogue.Battle_GenericMage_Shot,
        _ => audioAssetCatalogue.Battle_GenericProjectile_Shot,
    };

    protected override void Tick(float time)
    {
        battleTime = time;
        if (lightningMageBoltView is null)
            return;
        bool isSeen = bolt1 is { Owner: { } first } && bolt2 is { Owner: { } second } && first.IsAlive() && second.IsAlive()
            && first.ActiveInHierarchy && second.ActiveInHierarchy;
        lightningMageBoltView.Owner.SetActive(isSeen);
        if (isSeen)
            lightningMageBoltView.SetPositions(bolt1!, bolt2!);
    }

    void OnProjectileArrived(TutorialProjectile projectile)
    {
        if (tutorialMonsterPresenter.GetMonster(projectile.TargetId.Id) is { } monster)
            Hit(monster, projectile.SourceUnitId);
        projectiles.Remove(projectile);
        projectile.Release();
        audioService.PlaySoundEffect(audioAssetCatalogue.Battle_Shot_Impact);
    }

    void Hit(TutorialMonster monster, string sourceUnitId)
    {
        switch (sourceUnitId)
        {
            case "unit_coldMage":
                if (!monster.IsFrozen)
                    monster.AddVisualEffect(VfxColdMage);
                monster.Freeze(battleTime);
                audioService.PlaySoundEffect(audioAssetCatalogue.Battle_Unit_ColdMage_Attack);
                return;

            case "unit_poisoner":
                audioService.PlaySoundEffect(audioAssetCatalogue.Battle_Unit_Poisoner_Attack);
                return;

            case "unit_lightningMage":
                bolt1 = Shock(monster);
                bolt2 = Shock(tutorialMonsterPresenter.GetNextMonster(monster.TargetId));
                break;

            default:
                audioService.PlaySoundEffect(audioAssetCatalogue.Battle_Shot_Impact);
                break;
        }
        int health = tutorialUnitPresenter.GetMonsterHealth(monster.EntityId);
        if (monster.ApplyDamage(health, tutorialUnitPresenter.GetUnitDamage(sourceUnitId)))
            tutorialMonsterPresenter.KillMonster(monster);
    }

    static Transform? Shock(TutorialMonster? monster)
    {
        monster?.AddVisualEffect(VfxLightingMage);
        return monster?.FindVisualEffect(VfxLightingMage);
    }
}
