using System.Numerics;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Simulation;
using TargetId = Quorvel.ItemAnimation.TargetId;

namespace Quorvel.Battle;

/// <summary>Leads the monsters along their paths.</summary>
public sealed class MonsterPresenter : EntityPresenter<IReadOnlyMonsterEntity, MonsterView>
{
    [Authored] PositionProvider positionProvider = null!;
    [Authored] DamageNumberPool damageNumberPool = null!;
    [Inject] readonly IBattleSimulationDataProvider battleDataProvider = null!;

    protected override IReadOnlyList<IReadOnlyMonsterEntity> GetEntities() => simulationController.CurrentFrame.State.Monsters;

    protected override MonsterView InstantiateEntity(IReadOnlyMonsterEntity entity)
    {
        var view = InstantiateTemplate<MonsterView>(entity.DefinitionId, GetPosition(entity), Transform, playAnimation: true);
        view.InitializeView(entity, new TargetId(EntityTargetGroup, entity.EntityId.Value), damageNumberPool);
        view.ArrangeByDepth();
        audioService.PlaySoundEffect(audioAssetCatalogue.Battle_Monster_Spawn);
        return view;
    }

    protected override void UpdateView(IReadOnlyMonsterEntity entity, MonsterView view)
    {
        view.PathPosition = (float)entity.Position;
        view.Position = GetPosition(entity);
        view.ArrangeByDepth();
        view.UpdateSpeed((float)entity.MoveSpeed);
        if (CheatStates.RangeDebugIndicatorEnabled)
            view.IsInRange = IsInAnyAttackRange(entity);
        if (battleDataProvider.IsPveBattle())
            view.UpdateFacingDirection();
        if (view.UpdateHealth(entity, showDamageParticle: true))
            audioService.PlaySoundEffect(audioAssetCatalogue.Battle_Monster_Death);
    }

    bool IsOwnEntity(IReadOnlyMonsterEntity entity) => entity.OwnerId == playerProvider.GetOwnPlayerId();

    Vector3 GetPosition(IReadOnlyMonsterEntity entity) => positionProvider.GetPathPosition(entity.Position, IsOwnEntity(entity), entity.PathId);

    bool IsInAnyAttackRange(IReadOnlyMonsterEntity monster)
    {
        foreach (var unit in simulationController.CurrentFrame.State.Units)
        {
            if (unit.OwnerId == playerProvider.GetOwnPlayerId() && IsInAttackRange(unit, monster))
                return true;
        }

        return false;
    }

    bool IsInAttackRange(IReadOnlyUnitEntity unit, IReadOnlyMonsterEntity monster)
    {
        var range = balancingDataProvider.GetAttackRange(unit);
        return range == Fix64.Zero
            || PositionUtils.IsInRadius(positionProvider, unit.OwnerId, unit.Position, monster.Position, monster.PathId, range);
    }
}
