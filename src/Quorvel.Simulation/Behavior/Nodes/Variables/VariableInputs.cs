namespace Quorvel.Simulation;

/// <summary>Where a variable is stored, which determines the graphs that can access it.</summary>
public enum VariableSource
{
    /// <summary>Only accessible to the same behaviour.</summary>
    Behavior = 0,

    /// <summary>Accessible to every graph that can refer to the entity.</summary>
    Entity = 1,

    /// <summary>Accessible to all graphs on the player's side, for the whole battle.</summary>
    Player = 2,
}

/// <summary>The inputs that identify a variable, shared by the three variable nodes.</summary>
sealed class VariableInputs(VariableSource source)
{
    readonly Input<string?> name = new(PortId.VariableName);
    readonly Input<IEntity?> otherEntity = new(PortId.OtherEntityPort);

    public Input[] Inputs => [name, otherEntity];

    public string ReadName(BehaviorTickData context) =>
        name.Read(context) ?? throw new InvalidOperationException("The variable has no name.");

    public IVariableProvider FindTable(BehaviorTickData context) => source switch
    {
        VariableSource.Entity => otherEntity.ReadOrOwn(context),
        VariableSource.Player => context.GetPlayer(PlayerType.Own)!,
        _ => context.Behavior,
    };
}
