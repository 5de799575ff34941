using System.Globalization;

namespace Quorvel.Simulation.Tests;

/// <summary>Runs small graphs on the entities of a test battle and reports what they did.</summary>
sealed class GraphBattle(TestBattle battle) : IDisposable
{
    readonly LogRecorder log = new();

    public GraphBattle() : this(new TestBattle())
    {
    }

    public TestBattle Battle => battle;
    public SimulationState State => battle.State;

    /// <summary>Adds a graph that runs on the entity and acts on its behalf.</summary>
    public Behavior Attach(IEntity host, string graph, bool isPassive = false)
    {
        // The battle creates the graph of an id only once, so each one needs a new id.
        var id = $"test{battle.Graphs.Count}";
        battle.Graphs[id] = [GraphText.Parse(id, graph, isPassive)];
        var behaviors = battle.Data.GetBehaviors(id);
        behaviors.SetEntityData(host.GetEntityData());
        host.AddBehaviors(id, behaviors);
        return behaviors[0];
    }

    /// <summary>The messages of the graph's DebugLog nodes, each followed by its tick, counted from the graph's first: "a0 b3 b3".</summary>
    public string Trace(IEntity host, string graph, int ticks, Action<int>? laterSystems = null)
    {
        Attach(host, graph);
        return Trace(ticks, laterSystems);
    }

    public string Trace(int ticks, Action<int>? laterSystems = null)
    {
        var trace = new List<string>();
        for (var tick = 0; tick < ticks; tick++)
        {
            log.Lines.Clear();
            battle.TickEntities(() => laterSystems?.Invoke(tick));
            trace.AddRange(log.Lines.Select(line => $"{line.Split(": ", 2)[1]}{tick}"));
        }

        return string.Join(' ', trace);
    }

    /// <summary>Reads the output of a node as the given type. "12:Result" stands for node 12 and its port.</summary>
    public string Evaluate(IEntity host, string output, ValueType type, string nodes)
    {
        Attach(host, $"1 Start; 2 SetVariable{{Type {type}, Source Entity}}; 3 Value{{Type String, ValueString result}}; "
            + $"1:0>2:0, 3:Value>2:VariableName, {output}>2:VariableValue; {nodes}");
        battle.TickEntities();
        var result = type switch
        {
            ValueType.Fix64 => Read<Fix64>(host),
            ValueType.Integer => Read<int>(host),
            ValueType.UInt => Read<uint>(host),
            ValueType.Boolean => Read<bool>(host),
            ValueType.String => Read<string>(host),
            ValueType.EntityId => ((EntityId)Read<EntityId>(host)!).Value,
            _ => string.Join(' ', ((List<EntityId>)Read<List<EntityId>>(host)!).Select(id => id.Value)),
        };
        return string.Create(CultureInfo.InvariantCulture, $"{result}");
    }

    public void Dispose() => log.Dispose();

    static object? Read<T>(IEntity host) => host.GetVariable<T>("result")!.Value;
}
