using System.Numerics;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Simulation;
using TargetId = Quorvel.ItemAnimation.TargetId;

namespace Quorvel.BattleView;

/// <summary>What the player sees of one entity of the battle.</summary>
public abstract class EntityView : MultiVisualizationView
{
    /// <summary>Effects on this entity hang there.</summary>
    [Authored] protected Transform effectsParent = null!;

    /// <summary>Pests of one path do not walk in single file.</summary>
    [Authored] protected bool useRandomOffset;

    /// <summary>The most to each side.</summary>
    [Authored] protected Vector2 randomOffsetValues;

    public EntityId EntityId { get; protected set; }
    public virtual TargetId TargetId => default;

    /// <summary>What shots at this entity fly to.</summary>
    public virtual TargetItem? AttachedTargetItem => null;
}
