using Quorvel.Engine;

namespace Quorvel.VisualEffects;

// Notes on objects for those who build effects. The game itself looks at neither.

/// <summary>Here the effect begins: all its parts hang below.</summary>
public sealed class VFX_Master : Component;

/// <summary>The particles below are of one kind, and are changed together.</summary>
public sealed class VFX_ParticleSystemTypes : Component;
