using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>Keeps the entities with (AllOf) or without (NoneOf) a modifier, or a sum of modifiers that satisfies a comparison.</summary>
public sealed class ModifierFilterDefinition : FilterDefinition
{
    public FilterType FilterType { get; init; }
    public ModifierTag ModifierTag { get; init; }
    public ComparisonType ComparisonType { get; init; }
    public bool FilterByValue { get; init; }

    internal override FilterNode CreateFilter() => new ModifierFilterNode(this);
}

sealed class ModifierFilterNode(ModifierFilterDefinition definition) : EachFilterNode
{
    readonly Input<string?> group = new(PortId.Group);
    readonly Input<Fix64> value = new(PortId.Value);

    public override Input[] Inputs => [.. base.Inputs, group, value];

    protected override bool Passes(BehaviorTickData context, IEntity entity)
    {
        var wantedGroup = group.Read(context, null);
        var matches = definition.FilterByValue
            ? definition.ComparisonType.Compare(entity.GetModifierValue(definition.ModifierTag, wantedGroup), value.Read(context))
            : entity.HasModifier(definition.ModifierTag, wantedGroup);
        return matches == (definition.FilterType == FilterType.AllOf);
    }
}
