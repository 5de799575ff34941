using Quorvel.Engine;
using Quorvel.Pools;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Keeps a chain of lightning for each lightning mage.</summary>
[UpdateOrder(BattlePresenter.UpdateOrder + 1)]
public sealed class LightningMageLeapingPresenter : Component
{
    const string LightningMageDefinitionId = "unit_lightningMage";

    [Authored] LightningMageChainView chainTemplate = null!;

    readonly Dictionary<EntityId, LightningMageChainView> chains = [];
    readonly List<EntityId> outdated = [];
    ComponentPool<LightningMageChainView> chainPool = null!;
    UnitPresenter unitPresenter = null!;
    MonsterPresenter monsterPresenter = null!;

    public void Init(MonsterPresenter monsterPresenter, UnitPresenter unitPresenter) =>
        (this.monsterPresenter, this.unitPresenter) = (monsterPresenter, unitPresenter);

    protected override void OnCreated() => chainPool = new(container: null, chainTemplate.Owner, Transform);

    protected override void OnDisabled()
    {
        chainPool.ReturnAllPooledObjects();
        chains.Clear();
    }

    protected override void OnUpdate(float dt)
    {
        var units = unitPresenter.GetViews();
        DestroyOutdated(units);
        foreach (var (id, unit) in units)
        {
            if (unit.EntityDefinitionId != LightningMageDefinitionId || chains.ContainsKey(id))
                continue;
            var chain = chainPool.GetPooledObject();
            chain.Init(id, monsterPresenter);
            chains.Add(id, chain);
        }
    }

    void DestroyOutdated(Dictionary<EntityId, UnitView> alive)
    {
        foreach (var (id, chain) in chains)
        {
            if (alive.ContainsKey(id))
                continue;
            outdated.Add(id);
            chainPool.ReturnPooledObject(chain);
        }

        foreach (var id in outdated)
            chains.Remove(id);
        outdated.Clear();
    }
}
