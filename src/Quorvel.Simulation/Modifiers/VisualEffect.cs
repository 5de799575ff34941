using Quorvel.Data;

namespace Quorvel.Simulation;

public enum VisualEffectPlacement : byte
{
    /// <summary>Attached to the entity's view.</summary>
    ChildObject = 0,

    /// <summary>At the entity's position.</summary>
    FixedPosition = 1,

    GlobalPosition = 2,
}

public enum VisualEffectSource : byte
{
    Generic = 0,

    /// <summary>Lasts as long as its modifier.</summary>
    Modifier = 1,
}

public enum VisualEffectVisibilityType : byte
{
    AllPlayers = 0,
    OwnPlayer = 1,
    OtherPlayer = 2,
}

/// <summary>A visual effect that the battle asks its views to show.</summary>
public sealed class VisualEffect(
    string effectId,
    bool isOneShotEffect,
    VisualEffectPlacement placement,
    VisualEffectSource source,
    PlayerId sourcePlayerId,
    EntityId sourceEntityId,
    VisualEffectVisibilityType visibleToPlayer,
    object? parameter) : IEquatable<VisualEffect>
{
    public VisualEffect(
        string effectId,
        bool isOneShotEffect,
        VisualEffectPlacement placement,
        VisualEffectSource source,
        VisualEffectVisibilityType visibleToPlayer,
        object? parameter)
        : this(effectId, isOneShotEffect, placement, source, default, default, visibleToPlayer, parameter)
    {
    }

    public string EffectId { get; } = effectId;

    /// <summary>Whether it is played once instead of continuously.</summary>
    public bool IsOneShotEffect { get; } = isOneShotEffect;

    public VisualEffectPlacement Placement { get; } = placement;
    public VisualEffectSource Source { get; } = source;

    /// <summary>Interpreted only by the effect itself.</summary>
    public object? Parameter { get; } = parameter;

    public VisualEffectVisibilityType VisibleToPlayer { get; } = visibleToPlayer;
    public PlayerId SourcePlayerId { get; } = sourcePlayerId;
    public EntityId SourceEntityId { get; } = sourceEntityId;

    public bool ShouldShowVisualEffect(PlayerId ownPlayerId) => VisibleToPlayer switch
    {
        VisualEffectVisibilityType.OwnPlayer => SourcePlayerId == ownPlayerId,
        VisualEffectVisibilityType.OtherPlayer => SourcePlayerId != ownPlayerId,
        _ => true,
    };

    /// <summary>Ignores the parameter and the source entity, so that ten poisoned arrows show a single cloud.</summary>
    public bool Equals(VisualEffect? other) =>
        other is not null
        && EffectId == other.EffectId
        && IsOneShotEffect == other.IsOneShotEffect
        && Placement == other.Placement
        && Source == other.Source
        && VisibleToPlayer == other.VisibleToPlayer
        && SourcePlayerId == other.SourcePlayerId;

    public override bool Equals(object? obj) => Equals(obj as VisualEffect);

    public override int GetHashCode() => HashCode.Combine(EffectId, IsOneShotEffect, Placement, Source, VisibleToPlayer, SourcePlayerId);
}
