using System.Globalization;
using Newtonsoft.Json;

namespace Quorvel.Core;

/// <summary>The number of a node within its behaviour graph.</summary>
[JsonObject(MemberSerialization.OptIn)]
public readonly struct DefinitionId : IEquatable<DefinitionId>
{
    [JsonProperty]
    readonly int value;

    [JsonConstructor]
    public DefinitionId(int value) => this.value = value;

    public DefinitionId(DefinitionId other) => value = other.value;

    public static implicit operator int(DefinitionId id) => id.value;

    public static bool operator ==(DefinitionId left, DefinitionId right) => left.value == right.value;
    public static bool operator !=(DefinitionId left, DefinitionId right) => left.value != right.value;

    public DefinitionId CreateNext() => new(value + 1);

    public bool Equals(DefinitionId other) => value == other.value;
    public override bool Equals(object? obj) => obj is DefinitionId other && value == other.value;
    public override int GetHashCode() => value;
    public override string ToString() => value.ToString(CultureInfo.InvariantCulture);
}
