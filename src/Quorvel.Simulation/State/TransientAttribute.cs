namespace Quorvel.Simulation;

/// <summary>Marks what is no part of the battle's state: caches, wiring and things for the eyes. The state hash leaves it out.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class TransientAttribute : Attribute;
