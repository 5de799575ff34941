using Quorvel.Core;

namespace Quorvel.Simulation;

/// <summary>A named value that a graph stores on its behaviour, on an entity or on a player.</summary>
public interface IVariable : ICopyable<IVariable>;

/// <summary>Initially the default value of its type. Copies share strings and lists, so a list in a variable must not be modified.</summary>
public sealed class Variable<T> : IVariable
{
    public T? Value { get; set; }

    public IVariable Copy() => new Variable<T> { Value = Value };
}

/// <summary>An object that holds variables by name.</summary>
public interface IVariableProvider
{
    /// <summary>Creates the variable if the name is new. Null if the variable has another type.</summary>
    Variable<T>? GetVariable<T>(string name);

    void DeleteVariable(string name);
}

/// <summary>Variables by name. The dictionary is created lazily, because most entities and behaviours have no variables.</summary>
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
