using Quorvel.Core;

namespace Quorvel.Simulation;

public enum BaseDamageSource
{
    VariableName = 0,
    BaseDamagePort = 1,
}

/// <summary>The damage of a unit's attack, including the unit's modifiers.</summary>
public sealed class GetAttackDamageDefinition : Definition
{
    public Target Source { get; init; }
    public BaseDamageSource BaseDamageSource { get; init; }
    public string VariableName { get; init; } = "damage";

    internal override Node CreateNode() => new GetAttackDamageNode(this);
}

sealed class GetAttackDamageNode(GetAttackDamageDefinition definition) : ValueNode<Fix64>(PortId.Value)
{
    readonly Input<EntityData?> entityData = new(PortId.EntityData);
    readonly Input<Fix64> baseDamage = new(PortId.BaseDamage);

    public override Input[] Inputs => [entityData, baseDamage];

    public override Fix64 GetValue(BehaviorTickData context)
    {
        var unit = definition.Source == Target.Self
            ? ((UnitEntity)context.OwnEntity).GetEntityData()
            : (UnitEntityData?)entityData.Read(context) ?? throw new InvalidOperationException("Only units have attack damage.");
        var damage = definition.BaseDamageSource == BaseDamageSource.BaseDamagePort
            ? baseDamage.Read(context)
            : context.BalancingDataProvider.GetUnitValue(definition.VariableName, unit);
        return (damage * unit.RelativeAttackDamageModifier) + unit.AbsoluteAttackDamageModifier;
    }
}
