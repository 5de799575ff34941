using Quorvel.Engine;

namespace Quorvel.SceneObjects;

// Markers for scene authors and their tools. The game itself ignores them.

public sealed class Remark : Component;
public sealed class ObjectInvestigator : Component;

/// <summary>Marks that the sprites below are drawn in hierarchy order.</summary>
public sealed class SpriteOrderByHierarchy : Component;
