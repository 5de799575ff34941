namespace Quorvel.Simulation;

/// <summary>Removes modifiers with a tag, limited to a group or source if linked.</summary>
public sealed class RemoveModifierDefinition : Definition
{
    public ModifierTag ModifierTag { get; init; }

    internal override Node CreateNode() => new RemoveModifierNode(ModifierTag);
}

sealed class RemoveModifierNode(ModifierTag tag) : ActionNode
{
    readonly TargetInputs targets = new();
    readonly Input<string?> group = new(PortId.Group);
    readonly Input<EntityId> sourceEntityId = new(PortId.SourceEntityId);

    public override Input[] Inputs => [.. targets.Inputs, group, sourceEntityId];

    protected override void Act(BehaviorTickData context)
    {
        foreach (var target in targets.ReadOrOwn(context))
            target.RemoveModifier(sourceEntityId.Read(context, EntityId.Invalid), tag, group.Read(context, null));
    }
}
