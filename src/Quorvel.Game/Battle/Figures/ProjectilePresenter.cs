using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Pools;
using Quorvel.Simulation;
using TargetId = Quorvel.ItemAnimation.TargetId;

namespace Quorvel.Battle;

/// <summary>Shows projectiles flying from units to their targets.</summary>
public sealed class ProjectilePresenter : EntityPresenter<IReadOnlyProjectileEntity, ProjectileView>
{
    const string ProjectileSuffix = "_projectile";
    const int PathPositionTargetGroup = 300;

    [Authored] UnitPresenter unitPresenter = null!;
    [Authored] MonsterPresenter monsterPresenter = null!;
    [Authored] PositionProvider positionProvider = null!;
    [Authored] SceneObject pathPositionTargetItem = null!;

    /// <summary>The sounds of each kind of projectile, cached as every shot needs them.</summary>
    readonly Dictionary<string, (AudioContainer Fire, AudioContainer Impact)> sounds = [];
    Action<PathPositionTargetItem> onPathPositionTargetReached = null!;
    ComponentPool<PathPositionTargetItem> pathPositionTargetPool = null!;
    int pathPositionTargetIndex;

    /// <summary>Creates a target item at a position on a path.</summary>
    public PathPositionTargetItem CreatePathPositionTargetItem(PlayerId playerId, Fix64 position, int pathId)
    {
        var isOnOwnPath = playerId == playerProvider.GetOwnPlayerId();
        var item = pathPositionTargetPool.GetPooledObject();
        item.Init(
            new TargetId(PathPositionTargetGroup, pathPositionTargetIndex++),
            positionProvider.GetPathPosition(position, isOnOwnPath, pathId),
            Transform,
            onPathPositionTargetReached);
        return item;
    }

    protected override void OnCreated()
    {
        pathPositionTargetPool = new(container: null, pathPositionTargetItem, Transform);
        onPathPositionTargetReached = pathPositionTargetPool.ReturnPooledObject;
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        pathPositionTargetPool.ReturnAllPooledObjects();
    }

    /// <summary>None once the battle is over, as they would hang in the air.</summary>
    protected override IReadOnlyList<IReadOnlyProjectileEntity> GetEntities() =>
        simulationController.CurrentFrame.State is { IsSimulationRunning: true } state ? state.Projectiles : [];

    protected override ProjectileView? InstantiateEntity(IReadOnlyProjectileEntity entity)
    {
        if (unitPresenter.GetView(entity.SourceEntityId) is not { } source || FindTarget(entity, source) is not { } target)
            return null;

        var view = InstantiateTemplate<ProjectileView>(entity.DefinitionId, default, Transform, playAnimation: false);
        if (entity.OwnerId == playerProvider.GetOwnPlayerId())
            audioService.PlaySoundEffect(GetSounds(entity.DefinitionId).Fire);
        view.ItemAnimationContainer.TargetId = target.TargetId;
        view.InitializeView(entity, source.Transform.Position, target.Transform, source.CurrentVisualizationName);
        return view;
    }

    protected override void UpdateView(IReadOnlyProjectileEntity entity, ProjectileView view) => view.UpdatePosition(entity.Position);

    protected override void OnViewWillBeRemoved(ProjectileView view)
    {
        if (!view.HasReachedTarget || view.EntityId.PlayerId != playerProvider.GetOwnPlayerId())
            return;
        view.TriggerHitEffects();
        audioService.PlaySoundEffect(GetSounds(view.EntityDefinitionId).Impact);
    }

    /// <returns>null while the target has no view.</returns>
    TargetItem? FindTarget(IReadOnlyProjectileEntity entity, UnitView source) => entity.TargetEntityId == EntityId.Invalid
        ? source.PathPositionTargetItem
        : monsterPresenter.GetView(entity.TargetEntityId)?.TargetItem;

    (AudioContainer Fire, AudioContainer Impact) GetSounds(string definitionId)
    {
        if (!sounds.TryGetValue(definitionId, out var found))
            sounds.Add(definitionId, found = FindSounds(definitionId.Replace(ProjectileSuffix, "", StringComparison.Ordinal)));
        return found;
    }

    (AudioContainer Fire, AudioContainer Impact) FindSounds(string unitId)
    {
        var all = audioAssetCatalogue;
        var fire = unitId switch
        {
            "unit_lightningMage" => all.Battle_Unit_LightningMage_Attack,
            "unit_fireMage" => all.Battle_Unit_FireMage_Attack,
            "unit_coldMage" or "unit_frost" => all.Battle_Unit_ColdMage_Attack,
            "unit_priestess" or "unit_poisoner" or "unit_crystalmancer" or "unit_alchemist" or "unit_chemist" => all.Battle_GenericMage_Shot,
            _ => all.Battle_GenericProjectile_Shot,
        };
        var impact = unitId switch
        {
            "unit_coldMage" => all.Battle_Unit_ColdMage_Attack,
            "unit_poisoner" => all.Battle_Unit_Poisoner_Attack,
            _ => all.Battle_Shot_Impact,
        };
        return (fire, impact);
    }
}
