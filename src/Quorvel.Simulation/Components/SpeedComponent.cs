using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>
/// The fraction of its path that an entity covers per tick. Slows add up within a group and multiply across groups, all buffs form one
/// group, and a stun always stops the entity.
/// </summary>
public sealed class SpeedComponent : ValuesComponent
{
    /// <summary>The group of all buffs. A slow may use it, too.</summary>
    const string MovementSpeedBuff = nameof(ModifierTag.MovementSpeedBuff);

    static readonly ModifierTagSet ModifierTags = new(ModifierTag.Slow, ModifierTag.Stun, ModifierTag.MovementSpeedBuff);

    public SpeedComponent(Fix64 baseValue) : base(baseValue)
    {
    }

    SpeedComponent(SpeedComponent source) : base(source)
    {
    }

    public override ModifierTagSet SupportedModifierTags => ModifierTags;

    public override EntityComponent Copy() => new SpeedComponent(this);

    protected override Fix64 Compute(SimulationFrame frame)
    {
        for (var i = 0; i < ModifierList.Count; i++)
        {
            var modifier = ModifierList[i];
            if (modifier.Tag == ModifierTag.Stun)
                return Fix64.Zero;

            // Slows of a group that add up to 1 stop the entity, even if buffs follow.
            if (TryGetValue(modifier, out _) && modifier.Tag == ModifierTag.Slow && FactorOfGroup(modifier.Group, i) <= Fix64.Zero)
                return Fix64.Zero;
        }

        var speed = BaseValue;
        for (var i = 0; i < ModifierList.Count; i++)
        {
            if (ModifierList[i] is not ValueModifier<Fix64> modifier || !IsFirstOfGroup(GroupOf(modifier), i))
                continue;

            speed *= FactorOfGroup(GroupOf(modifier), ModifierList.Count - 1);
            if (speed <= Fix64.Zero)
                return Fix64.Zero;
        }

        return speed;
    }

    /// <summary>The factor up to and including an index.</summary>
    Fix64 FactorOfGroup(string group, int last)
    {
        var factor = Fix64.One;
        for (var i = 0; i <= last; i++)
        {
            if (ModifierList[i] is ValueModifier<Fix64> modifier && GroupOf(modifier) == group)
                factor = modifier.Tag == ModifierTag.Slow ? factor - modifier.Value : factor + modifier.Value;
        }

        return factor;
    }

    bool IsFirstOfGroup(string group, int index)
    {
        for (var i = 0; i < index; i++)
        {
            if (ModifierList[i] is ValueModifier<Fix64> modifier && GroupOf(modifier) == group)
                return false;
        }

        return true;
    }

    static string GroupOf(Modifier modifier) => modifier.Tag == ModifierTag.Slow ? modifier.Group : MovementSpeedBuff;
}
