using System.Collections;
using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>The values of a unit at one card level, by name.</summary>
public sealed class UnitCardLevelData(int cardLevel, float morale, Dictionary<string, Fix64> variables)
    : IEnumerable<KeyValuePair<string, Fix64>>
{
    public int CardLevel { get; } = cardLevel;
    public float Morale { get; } = morale;

    public bool GetVariable(string variableName, out Fix64 value) => variables.TryGetValue(variableName, out value);

    public IEnumerator<KeyValuePair<string, Fix64>> GetEnumerator() => variables.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
