namespace Quorvel.Simulation;

/// <summary>Makes entities immune to modifiers with a tag and removes existing ones.</summary>
public sealed class AddImmunityDefinition : Definition
{
    public ModifierTag ModifierTag { get; init; }

    internal override Node CreateNode() => new AddImmunityNode(ModifierTag);
}

sealed class AddImmunityNode(ModifierTag tag) : ActionNode
{
    readonly TargetInputs targets = new();
    readonly Input<string?> group = new(PortId.Group);

    public override Input[] Inputs => [.. targets.Inputs, group];

    protected override void Act(BehaviorTickData context)
    {
        foreach (var target in targets.ReadOrOwn(context))
            target.AddImmunity(new Modifier(context.Tick, context.OwnEntityId, tag, group.Read(context, null), null, false));
    }
}
