using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Simulation;
using TargetId = Quorvel.ItemAnimation.TargetId;

namespace Quorvel.Battle;

/// <summary>Shows the units on their slots.</summary>
public sealed class UnitPresenter : EntityPresenter<IReadOnlyUnitEntity, UnitView>
{
    [Authored] MonsterPresenter monsterPresenter = null!;
    [Authored] VisualEffectPresenter visualEffectPresenter = null!;
    [Authored] ProjectilePresenter projectilePresenter = null!;

    /// <summary>Null for the sprite's default material.</summary>
    [Authored] Material? unitEnabledMaterial;

    /// <summary>For units that are irrelevant to the current interaction.</summary>
    [Authored] Material? unitDisabledMaterial;

    /// <summary>Shakes the ground when one of the local player's units reaches the highest rank.</summary>
    [Authored] ItemAnimationContainer? highestMerge;
    [Inject] readonly IVisualizationPositionProvider positionProvider = null!;

    readonly Dictionary<PlayerId, Dictionary<UnitPosition, UnitView>> positionsToViewMapping = [];

    public UnitView? GetUnitView(PlayerId playerId, UnitPosition position) => GetUnitViewsForPlayer(playerId)?.GetValueOrDefault(position);

    /// <returns>Null for a player that hasn't had a unit yet.</returns>
    public Dictionary<UnitPosition, UnitView>? GetUnitViewsForPlayer(PlayerId playerId) => positionsToViewMapping.GetValueOrDefault(playerId);

    public void SetUnitViewDisabled(UnitView view, bool shouldBeDisabled)
    {
        var material = shouldBeDisabled ? unitDisabledMaterial : unitEnabledMaterial;
        view.SetSpriteMaterial(material);
        view.SetUnitBackgroundMaterial(material);
    }

    protected override IReadOnlyList<IReadOnlyUnitEntity> GetEntities() => simulationController.CurrentFrame.State.Units;

    protected override UnitView InstantiateEntity(IReadOnlyUnitEntity entity)
    {
        var isOwn = entity.OwnerId == playerProvider.GetOwnPlayerId();
        var position = positionProvider.GetUnitWorldPosition(entity.Position, isOwn);
        var view = InstantiateTemplate<UnitView>(entity.DefinitionId, position, Transform, playAnimation: true);
        view.InitializeView(
            entity,
            new TargetId(EntityTargetGroup, entity.EntityId.Value),
            messageHubService,
            monsterPresenter,
            visualEffectPresenter,
            projectilePresenter,
            simulationController,
            balancingDataProvider);
        if (positionProvider.HasUnitSlotModifier(entity.Position, entity.OwnerId))
            view.BuffAnimation?.Play();
        if (isOwn && entity.WasMerged && entity.MergeRank == UnitDefinition.MaxMergeRank)
            highestMerge?.Play();
        return view;
    }

    protected override void UpdateView(IReadOnlyUnitEntity entity, UnitView view) => view.UpdateView(entity);

    protected override void OnViewAdded(IReadOnlyUnitEntity entity, UnitView view)
    {
        var player = view.EntityId.PlayerId;
        if (!positionsToViewMapping.TryGetValue(player, out var views))
            positionsToViewMapping.Add(player, views = []);
        views[view.BoardPosition] = view;
        RetainCreatedUnitViewRotation(entity, view);
        if (entity.WasMerged)
            ShakeNeighbors(player, view.BoardPosition);
        messageHubService.Publish(new BattleMessages.UnitViewSpawnedMessage(player, view.BoardPosition, view));
    }

    protected override void OnViewWillBeRemoved(UnitView view)
    {
        GetUnitViewsForPlayer(view.EntityId.PlayerId)?.Remove(view.BoardPosition);
        SetUnitViewDisabled(view, shouldBeDisabled: false);
        Tween.Kill(view.Transform);
        base.OnViewWillBeRemoved(view);
    }

    void ShakeNeighbors(PlayerId player, UnitPosition slot)
    {
        foreach (var beside in positionProvider.GetNeighbors(player, slot, NeighborDirections.All))
            GetUnitView(player, beside)?.Dip();
    }

    /// <summary>A merged unit keeps the rotation of the unit it replaces.</summary>
    void RetainCreatedUnitViewRotation(IReadOnlyUnitEntity unit, UnitView view)
    {
        var context = unit.ChangeContext;
        if (context.WasMerged && context.SourceEntityId != EntityId.Invalid && GetView(context.SourceEntityId) is { } source)
            view.RotationTransform.Rotation = source.RotationTransform.Rotation;
    }
}
