using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>A named value that a graph keeps: on its behaviour, on an entity or on a player.</summary>
public interface IVariable : ICopyable<IVariable>;

/// <summary>Starts at the type's zero value. A copy shares texts and lists, so nobody changes a list that lies in a variable.</summary>
public sealed class Variable<T> : IVariable
{
    public T? Value { get; set; }

    public IVariable Copy() => new Variable<T> { Value = Value };
}

/// <summary>Whatever holds variables by name.</summary>
public interface IVariableProvider
{
    /// <summary>Makes the variable when the name is new; null when the name holds another type.</summary>
    Variable<T>? GetVariable<T>(string name);

    void DeleteVariable(string name);
}

/// <summary>Variables by name. Most entities and behaviours never hold one, so the table is made with the first.</summary>
public sealed class VariableTable : IVariableProvider, ICopyable<VariableTable>
{
    Dictionary<string, IVariable>? variables;

    internal bool IsEmpty => variables is null or { Count: 0 };

    public Variable<T>? GetVariable<T>(string name)
    {
        variables ??= [];
        if (variables.TryGetValue(name, out var present))
            return present as Variable<T>;

        var variable = new Variable<T>();
        variables.Add(name, variable);
        return variable;
    }

    public void DeleteVariable(string name) => variables?.Remove(name);

    internal void Clear() => variables?.Clear();

    public VariableTable Copy()
    {
        var copy = new VariableTable();
        if (variables is null)
            return copy;

        copy.variables = new Dictionary<string, IVariable>(variables.Count);
        foreach (var (name, variable) in variables)
            copy.variables.Add(name, variable.Copy());
        return copy;
    }
}
