using Quorvel.ItemAnimation;
using Quorvel.Simulation;

namespace Quorvel.BattleView;

/// <summary>What the player sees of one entity of the battle.</summary>
public abstract class EntityView : MultiVisualizationView
{
    public EntityId EntityId { get; protected set; }
}
