using System.Globalization;
using Quorvel.Core;

namespace Quorvel.Simulation;

public enum GameDesignDefinitionType
{
    PowerUp = 0,
    Spell = 1,
    Waves = 2,
    FrenzyMode = 3,
}

/// <summary>Reads a game design value of a unit, a monster, a power-up, a spell, the current wave or frenzy mode.</summary>
public sealed class BalancingValueDefinition : Definition
{
    public ValueType ValueType { get; init; }
    public Target Source { get; init; }
    public GameDesignDefinitionType GameDesignDefinitionType { get; init; }

    /// <summary>May contain {0} as a placeholder for the linked parameter.</summary>
    public string ValueName { get; init; } = "";

    /// <summary>Whether to convert a speed to a duration by returning its reciprocal.</summary>
    public bool IsSpeed { get; init; }

    public bool IsNaturalNumber { get; init; }
    public string DefinitionIdName { get; init; } = "";

    internal override Node CreateNode() => new BalancingValueNode(this);
}

sealed class BalancingValueNode(BalancingValueDefinition definition) : ValueNode<Fix64>(PortId.Value), IValueProvider<int>
{
    readonly Input<string?> parameter = new(PortId.Parameter);
    readonly Input<EntityData?> entityData = new(PortId.EntityData);

    public override Input[] Inputs => [parameter, entityData];

    public override Fix64 GetValue(BehaviorTickData context)
    {
        var name = parameter.IsLinked
            ? string.Format(CultureInfo.InvariantCulture, definition.ValueName, parameter.Read(context))
            : definition.ValueName;
        return definition.Source switch
        {
            Target.GameDesign => GetGameDesignValue(context, name),
            Target.Self => Convert(GetEntityValue(context, name, context.EntityData)),
            Target.Other => Convert(GetEntityValue(context, name, entityData.Read(context))),
            _ => Fix64.Zero,
        };
    }

    int IValueProvider<int>.GetValue(BehaviorTickData context) => (int)Fix64.Round(GetValue(context));

    Fix64 GetGameDesignValue(BehaviorTickData context, string name)
    {
        var balancing = context.BalancingDataProvider;
        var id = definition.DefinitionIdName;
        return definition.GameDesignDefinitionType switch
        {
            GameDesignDefinitionType.PowerUp =>
                balancing.GetPowerUpVariable(id, name, ((PlayerEntity)context.OwnEntity).GetPowerUpLevel(id)),
            GameDesignDefinitionType.Spell => balancing.GetSpellVariable(id, name),
            GameDesignDefinitionType.Waves => balancing.GetWaveValue(name, context.State.GetCurrentWave()),
            GameDesignDefinitionType.FrenzyMode => balancing.GetFrenzyModeValue(name),
            _ => throw new InvalidOperationException($"Game design values cannot be read from {definition.GameDesignDefinitionType}."),
        };
    }

    static Fix64 GetEntityValue(BehaviorTickData context, string name, EntityData? data) => data switch
    {
        UnitEntityData unit => context.BalancingDataProvider.GetUnitValue(name, unit),
        MonsterEntityData monster => context.BalancingDataProvider.GetMonsterValue(name, monster.DefinitionId),
        _ => throw new NotSupportedException($"Cannot retrieve value {name}. {data?.GetType().FullName} ist not yet supported."),
    };

    Fix64 Convert(Fix64 value)
    {
        if (definition.IsSpeed)
            value = Fix64.One / value;
        return definition.IsNaturalNumber ? Fix64.Round(value) : value;
    }
}
