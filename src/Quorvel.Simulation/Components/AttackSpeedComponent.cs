using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>
/// A unit's attacks per second. Modifiers raise it by shares of the base; the shares of one group add up first, and a group
/// whose sum is not above zero at any point of the list stops the unit.
/// </summary>
public sealed class AttackSpeedComponent : ValuesComponent
{
    /// <summary>The name under which game design gives the base value.</summary>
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

    /// <summary>Up to the given place of the list. A unit holds a handful of them at most, so adding again beats a table.</summary>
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
