using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Pools;
using Quorvel.Simulation;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>The objectives of a battle, which pay mana.</summary>
public sealed class BattleObjectivesView : Component
{
    [Authored] RowList rows = null!;
    [Authored] BattleObjectiveManaGainEffect manaGainEffectTemplate = null!;
    [Inject] readonly IMessageHubService messageHub = null!;

    readonly Dictionary<BattleObjective, BattleObjectiveView> views = [];
    ComponentPool<BattleObjectiveManaGainEffect> manaGainEffectPool = null!;

    public void Init(
        SimulationController simulationController, ISpriteProvider spriteProvider, IReadOnlyList<BattleObjective> objectives, PlayerId playerId)
    {
        views.Clear();
        Owner.SetActive(objectives.Count > 0);
        rows.Show<BattleObjectiveView, BattleObjective>(objectives, (row, objective) =>
        {
            row.Init(simulationController, spriteProvider, objective, playerId);
            views.Add(objective, row);
        });
    }

    protected override void OnCreated()
    {
        manaGainEffectTemplate.Owner.SetActive(false);
        manaGainEffectPool = new(null, manaGainEffectTemplate.Owner, Transform);
    }

    protected override void OnEnabled() => messageHub.Subscribe<SimulationMessages.ObjectiveManaRewardGained>(OnManaRewardGained, this);

    /// <summary>Effects that are still playing end with this object, which returns them to their pool.</summary>
    protected override void OnDisabled() => messageHub.UnsubscribeAll(this);

    void OnManaRewardGained(SimulationMessages.ObjectiveManaRewardGained message)
    {
        if (views.TryGetValue(message.Objective, out var view))
            manaGainEffectPool.GetPooledObject().Play(view.Transform.Position, message.ManaReward, manaGainEffectPool.ReturnPooledObject);
    }
}
