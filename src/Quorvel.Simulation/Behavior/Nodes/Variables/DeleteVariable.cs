namespace Quorvel.Simulation;

public sealed class DeleteVariableDefinition : Definition
{
    public VariableSource Source { get; init; }

    internal override Node CreateNode() => new DeleteVariableNode(Source);
}

sealed class DeleteVariableNode(VariableSource source) : ActionNode
{
    readonly VariableInputs variable = new(source);

    public override Input[] Inputs => variable.Inputs;

    protected override void Act(BehaviorTickData context)
    {
        var name = variable.ReadName(context);
        variable.FindTable(context).DeleteVariable(name);
    }
}
