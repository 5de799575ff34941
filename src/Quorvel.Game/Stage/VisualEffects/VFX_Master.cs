using Quorvel.Engine;

namespace Quorvel.VisualEffects;

// Markers for effect authors. The game itself ignores them.

/// <summary>Marks the root object of an effect.</summary>
public sealed class VFX_Master : Component;

/// <summary>Marks that the particle systems below are of one kind and edited together.</summary>
public sealed class VFX_ParticleSystemTypes : Component;
