using System.Numerics;
using Quorvel.Engine;
using Quorvel.ItemAnimation;

namespace Quorvel.BattleView;

/// <summary>What a battle shows of one of its entities.</summary>
public abstract class EntityView : MultiVisualizationView
{
    /// <summary>Effects on this entity hang there.</summary>
    [Authored] protected Transform effectsParent = null!;

    /// <summary>Pests of one path do not walk in single file.</summary>
    [Authored] protected bool useRandomOffset;

    /// <summary>The most to each side.</summary>
    [Authored] protected Vector2 randomOffsetValues;

    public virtual TargetId TargetId => default;

    /// <summary>What shots at this entity fly to.</summary>
    public virtual TargetItem? AttachedTargetItem => null;
}
