using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Adds a modifier to entities. It stays until it is removed.</summary>
public sealed class AddModifierDefinition : Definition
{
    public Target Target { get; init; } = Target.Other;
    public ModifierTag ModifierTag { get; init; }

    /// <summary>Whether to remove modifiers with the same tag and group first. Without a group, all with the tag are removed.</summary>
    public bool ReplaceExisting { get; init; }

    /// <summary>Whether to ignore immunities.</summary>
    public bool ForceAdd { get; init; }

    public bool KeepOnMerge { get; init; }

    internal override Node CreateNode() => new AddModifierNode(this);
}

sealed class AddModifierNode(AddModifierDefinition definition) : ActionNode
{
    readonly Input<IEntity?> entity = new(PortId.Entity);
    readonly Input<List<IEntity>> entities = new(PortId.Entities);
    readonly Input<Fix64> value = new(PortId.Value);
    readonly Input<string?> group = new(PortId.Group);
    readonly Input<string?> effectId = new(PortId.OptionalEffect);

    public override Input[] Inputs => [entity, entities, value, group, effectId];

    protected override void Act(BehaviorTickData context)
    {
        if (definition.Target == Target.Self)
        {
            Place(context.OwnEntity, CreateModifier(context));
            return;
        }

        if (entity.Read(context, null) is { } single)
            Place(single, CreateModifier(context));
        if (!entities.IsLinked || entities.Read(context) is not { Count: > 0 } others)
            return;

        // The value is read once for the whole list.
        var modifier = CreateModifier(context);
        foreach (var other in others)
            Place(other, modifier.Copy());
    }

    void Place(IEntity target, Modifier modifier)
    {
        if (definition.ReplaceExisting)
            target.RemoveModifier(modifier.Tag, modifier.Group);
        target.AddModifier(modifier, definition.ForceAdd);
    }

    Modifier CreateModifier(BehaviorTickData context)
    {
        var tag = definition.ModifierTag;
        var source = context.OwnEntityId;
        if (tag == ModifierTag.Damage && value.IsLinked)
            return new DamageValueModifier(context.Tick, source, tag, value.Read(context), false, DamageType.Regular);

        var groupName = group.Read(context, null);
        var effect = effectId.Read(context, null) is { } id
            ? new VisualEffect(
                id, false, VisualEffectPlacement.ChildObject, VisualEffectSource.Modifier, VisualEffectVisibilityType.AllPlayers, null)
            : null;
        return value.IsLinked
            ? new ValueModifier<Fix64>(context.Tick, source, tag, groupName, value.Read(context), effect, definition.KeepOnMerge)
            : new Modifier(context.Tick, source, tag, groupName, effect, definition.KeepOnMerge);
    }
}
