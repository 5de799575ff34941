using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;
using Quorvel.Simulation;
using TargetId = Quorvel.ItemAnimation.TargetId;

namespace Quorvel.Battle;

/// <summary>Shows the mana that a priestess grants when it leaves the board.</summary>
public sealed class UnitPriestessView : UnitView
{
    const string PriestessDefinitionId = "unit_priestess";
    const string ManaGain = "mana_gain";

    IBalancingDataProvider? balancingDataProvider;

    /// <summary>Empty if the unit's behaviour pays nothing when it leaves the board.</summary>
    [Authored] public string ManaGainVfxName { get; private set; } = "vfx_unit_priestess_mana_gain";

    public override void InitializeView(
        IReadOnlyUnitEntity entity,
        TargetId targetId,
        IMessageHubService messageHubService,
        MonsterPresenter monsterPresenter,
        VisualEffectPresenter visualEffectPresenter,
        ProjectilePresenter projectilePresenter,
        SimulationController simulationController,
        IBalancingDataProvider balancingDataProvider)
    {
        base.InitializeView(
            entity,
            targetId,
            messageHubService,
            monsterPresenter,
            visualEffectPresenter,
            projectilePresenter,
            simulationController,
            balancingDataProvider);
        this.balancingDataProvider = balancingDataProvider;

        // When two priestesses merge, the resulting one shows the mana of both.
        if (entity.WasMerged && CountMergedPriestesses(entity) > 1)
            ShowManaGainVfx(2 * GetManaGain(entity, entity.MergeRank - 1));
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        if (SimulationController.Alive() is not { MatchInitialized: true } simulation)
            return;
        if (simulation.CurrentFrame.State.GetEntity(EntityId, EntityType.ToBeDestroyed) is IReadOnlyUnitEntity entity
            && CountMergedPriestesses(entity) < 2)
        {
            ShowManaGainVfx(GetManaGain(entity, entity.MergeRank));
        }
    }

    static int CountMergedPriestesses(IReadOnlyUnitEntity entity) =>
        entity.ChangeContext.GetMergedUnitsOfSameType(PriestessDefinitionId);

    int GetManaGain(IReadOnlyUnitEntity entity, int mergeRank) => (int)Fix64.Round(
        balancingDataProvider!.GetUnitValue(ManaGain, entity.DefinitionId, entity.CardLevel, mergeRank, entity.ManaPowerUp));

    void ShowManaGainVfx(int manaGain)
    {
        if (ManaGainVfxName.Length == 0)
            return;
        var container = ItemAnimationObjectPool.Instance.Get(ManaGainVfxName, out var sceneObject);
        if (sceneObject is null)
            return;
        sceneObject.Transform.Position = Transform.Position;
        sceneObject.Transform.SetParent(VisualEffectPresenter.Alive()?.Transform);
        sceneObject.Find<Text>()?.Content = NumberLocalization.ToAddedValue(manaGain);
        container?.Play();
    }
}
