namespace Quorvel.Simulation;

/// <summary>Excludes a member from the state hash because it is not part of the battle's state: caches, references and purely visual data.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class TransientAttribute : Attribute;
