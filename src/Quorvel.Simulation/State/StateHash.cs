using System.Collections;
using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;
using System.Text;
using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>
/// Hashes the complete state of a battle. Battles with equal inputs have equal hashes at every tick on any machine; if they differ,
/// comparing their descriptions shows where. New fields are included unless they are marked <see cref="TransientAttribute"/>.
/// </summary>
public static class StateHash
{
    const ulong FnvOffset = 14695981039346656037;
    const ulong FnvPrime = 1099511628211;

    /// <summary>Deeper than any valid state. Exceeding it means that a reference in a cycle is not marked as transient.</summary>
    const int MaxDepth = 40;

    static readonly ConcurrentDictionary<Type, (string Name, FieldInfo Field)[]> FieldsByType = new();

    public static ulong Compute(SimulationState state)
    {
        var hash = FnvOffset;
        foreach (var letter in Describe(state))
            hash = (hash ^ letter) * FnvPrime;
        return hash;
    }

    /// <summary>Lists every value of the state, one per line.</summary>
    public static string Describe(SimulationState state)
    {
        var text = new StringBuilder();
        Write(text, "", state);
        return text.ToString();
    }

    static void Write(StringBuilder text, string indent, object? value)
    {
        if (indent.Length > MaxDepth)
            throw new InvalidOperationException($"The state contains a circular reference at {value?.GetType().Name}; mark members that are not part of it as transient.");

        switch (value)
        {
            case null:
                text.Append("-\n");
                break;
            case Fix64 number:
                text.Append(CultureInfo.InvariantCulture, $"{number.RawValue}\n");
                break;
            case string or Enum or PlayerId or EntityId or IFormattable or bool:
                text.Append(CultureInfo.InvariantCulture, $"{value}\n");
                break;
            case GameDesignDefinition definition:
                text.Append(definition.DefinitionId).Append('\n');
                break;
            case Node node:
                text.Append(node.Id).Append('\n');
                break;
            case BehaviorGraph graph:
                text.Append(graph.Id).Append('\n');
                break;
            case IDictionary or ISet<uint> or ISet<string> or ISet<VisualEffect> or IReadOnlyList<SystemState>:
                WriteInAnyOrder(text, indent, (IEnumerable)value);
                break;
            case ICollection { Count: 0 }:
            case VariableTable { IsEmpty: true }:
            case NodeState?[] states when Array.TrueForAll(states, static state => state is null):
                text.Append("-\n");
                break;
            case IEnumerable items:
                text.Append('\n');
                foreach (var item in items)
                {
                    text.Append(indent).Append("- ");
                    Write(text, indent + " ", item);
                }

                break;
            default:
                text.Append(value.GetType().Name).Append('\n');
                foreach (var (name, field) in GetFields(value.GetType()))
                {
                    text.Append(indent).Append(name).Append(": ");
                    Write(text, indent + " ", field.GetValue(value));
                }

                break;
        }
    }

    /// <summary>Sorts the entries, because equal hash tables may enumerate them in different orders, for example in a copy made after a removal.</summary>
    static void WriteInAnyOrder(StringBuilder text, string indent, IEnumerable items)
    {
        // An empty table is written like a missing one, because tables are created lazily.
        var entries = new List<string>();
        foreach (var item in items)
        {
            var entry = new StringBuilder(indent).Append("- ");
            Write(entry, indent + " ", item);
            entries.Add(entry.ToString());
        }

        entries.Sort(StringComparer.Ordinal);
        text.Append(entries.Count == 0 ? "-\n" : "\n").AppendJoin("", entries);
    }

    static (string Name, FieldInfo Field)[] GetFields(Type type) => FieldsByType.GetOrAdd(type, static type =>
    {
        const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        var fields = new List<(string Name, FieldInfo Field)>();
        for (var declaring = type; declaring is not null; declaring = declaring.BaseType)
        {
            foreach (var field in declaring.GetFields(Declared))
            {
                // The backing field of an auto-property is named "<Name>k__BackingField".
                var name = field.Name[0] == '<' ? field.Name[1..field.Name.IndexOf('>')] : field.Name;
                var property = declaring.GetProperty(name, Declared);
                var isTransient = field.IsDefined(typeof(TransientAttribute)) || property?.IsDefined(typeof(TransientAttribute)) == true;
                if (!isTransient && !typeof(Delegate).IsAssignableFrom(field.FieldType))
                    fields.Add((name, field));
            }
        }

        fields.Sort(static (left, right) => string.CompareOrdinal(left.Name, right.Name));
        return [.. fields];
    });
}
