using System.Numerics;
using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Simulation;
using TargetId = Quorvel.ItemAnimation.TargetId;

namespace Quorvel.Battle;

/// <summary>Shows the monsters on their paths.</summary>
public sealed class MonsterPresenter : EntityPresenter<IReadOnlyMonsterEntity, MonsterView>
{
    const string ManaDropTemplateName = "ManaDrop";
    const int MostManaDrops = 6;
    const float BossPitch = 0.6f;

    readonly List<ItemAnimationContainer> manaDrops = [];

    [Authored] PositionProvider positionProvider = null!;
    [Authored] DamageNumberPool damageNumberPool = null!;

    /// <summary>Shakes the ground when a boss dies on the local player's board.</summary>
    [Authored] ItemAnimationContainer? bossFall;
    [Inject] readonly IBattleSimulationDataProvider battleDataProvider = null!;

    protected override IReadOnlyList<IReadOnlyMonsterEntity> GetEntities() => simulationController.CurrentFrame.State.Monsters;

    protected override MonsterView InstantiateEntity(IReadOnlyMonsterEntity entity)
    {
        var view = InstantiateTemplate<MonsterView>(entity.DefinitionId, GetPosition(entity), Transform, playAnimation: true);
        view.InitializeView(entity, new TargetId(EntityTargetGroup, entity.EntityId.Value), damageNumberPool);
        view.ArrangeByDepth();
        Play(audioAssetCatalogue.Battle_Monster_Spawn, entity);
        return view;
    }

    protected override void UpdateView(IReadOnlyMonsterEntity entity, MonsterView view)
    {
        view.PathPosition = (float)entity.Position;
        view.Position = GetPosition(entity);
        view.ArrangeByDepth();
        // Monsters stop after the last tick.
        view.UpdateSpeed(simulationController.CurrentFrame.State.IsSimulationRunning ? (float)entity.MoveSpeed : 0);
        if (CheatStates.RangeDebugIndicatorEnabled)
            view.IsInRange = IsInAnyAttackRange(entity);
        if (battleDataProvider.IsPveBattle())
            view.UpdateFacingDirection();
        if (view.UpdateHealth(entity, showDamageParticle: true))
            OnBeaten(entity, view);
        view.HideHealthBehind(GetViews().Values);
    }

    /// <summary>A monster that disappears alive has got into the larder.</summary>
    protected override void OnViewWillBeRemoved(MonsterView view)
    {
        if (view.HasGotIn)
            positionProvider.GetBoardPositions(view.EntityId.PlayerId).Get<BoardPicture>()?.ShakeLarder(view.Transform.Position);
    }

    void OnBeaten(IReadOnlyMonsterEntity entity, MonsterView view)
    {
        Play(audioAssetCatalogue.Battle_Monster_Death, entity, entity.IsBoss ? BossPitch : 1);
        if (entity.IsBoss && IsOwnEntity(entity))
            bossFall?.Play();
        if (battleDataProvider.IsPveBattle())
            DropMana(view.Transform.Position);
    }

    /// <summary>Shows where mana comes from. When many monsters die at once, only a few of them leave a drop.</summary>
    void DropMana(Vector3 place)
    {
        manaDrops.RemoveAll(static drop => !drop.IsPlaying);
        if (manaDrops.Count >= MostManaDrops
            || ItemAnimationObjectPool.Instance.Get<ItemAnimationContainer>(ManaDropTemplateName, Transform) is not { } drop)
        {
            return;
        }

        audioService.PlaySoundEffect(audioAssetCatalogue.Resource_OtherFlyOff, volume: 0.45f);
        drop.Transform.Position = place;
        drop.Play();
        manaDrops.Add(drop);
    }

    void Play(AudioContainer sound, IReadOnlyMonsterEntity entity, float pitch = 1) =>
        audioService.PlaySoundEffect(sound, IsOwnEntity(entity) ? 1 : AudioController.RivalVolume, pitch);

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
