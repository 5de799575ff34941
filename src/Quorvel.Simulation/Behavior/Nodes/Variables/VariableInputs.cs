namespace Quorvel.Simulation;

/// <summary>Where a variable lives, and so who else sees it.</summary>
public enum VariableSource
{
    /// <summary>With this one behaviour.</summary>
    Behavior = 0,

    /// <summary>With an entity, for every graph that can name it.</summary>
    Entity = 1,

    /// <summary>With the player, for all graphs on the player's side and for the whole battle.</summary>
    Player = 2,
}

/// <summary>The ports that name a variable, the same for all three nodes.</summary>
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
