using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>A unit's attacks per second. Modifiers add fractions of the base value, summed by group. The speed is 0 if the running sum of any group is ever zero or less.</summary>
public sealed class AttackSpeedComponent : ValuesComponent
{
    /// <summary>The name of the base value in game design.</summary>
    public const string AttackSpeedVariableName = "attack_speed";

    static readonly ModifierTagSet ModifierTags = new(ModifierTag.AttackSpeed);

    public AttackSpeedComponent(Fix64 baseValue) : base(baseValue)
    {
    }

    AttackSpeedComponent(AttackSpeedComponent source) : base(source)
    {
    }

    public override ModifierTagSet SupportedModifierTags => ModifierTags;

    public override EntityComponent Copy() => new AttackSpeedComponent(this);

    protected override Fix64 Compute(SimulationFrame frame)
    {
        for (var i = 0; i < ModifierList.Count; i++)
        {
            if (TryGetValue(ModifierList[i], out _) && SumOfGroup(ModifierList[i].Group, i) <= Fix64.Zero)
                return Fix64.Zero;
        }

        var speed = BaseValue;
        for (var i = 0; i < ModifierList.Count; i++)
        {
            if (ModifierList[i] is not ValueModifier<Fix64> { Group: var group } || !IsFirstOfGroup(group, i))
                continue;

            speed += BaseValue * SumOfGroup(group, ModifierList.Count - 1);
            if (speed <= Fix64.Zero)
                return Fix64.Zero;
        }

        return speed;
    }

    /// <summary>The sum up to and including an index. Added up again each time, which is faster than a dictionary for a handful of modifiers.</summary>
    Fix64 SumOfGroup(string group, int last)
    {
        var sum = Fix64.Zero;
        for (var i = 0; i <= last; i++)
        {
            if (ModifierList[i] is ValueModifier<Fix64> modifier && modifier.Group == group)
                sum += modifier.Value;
        }

        return sum;
    }

    bool IsFirstOfGroup(string group, int index)
    {
        for (var i = 0; i < index; i++)
        {
            if (ModifierList[i] is ValueModifier<Fix64> modifier && modifier.Group == group)
                return false;
        }

        return true;
    }
}
