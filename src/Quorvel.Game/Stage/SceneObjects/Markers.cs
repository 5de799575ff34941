using Quorvel.Engine;

namespace Quorvel.SceneObjects;

// Notes on objects for those who build scenes and for their tools. The game itself looks at none of them.

public sealed class Remark : Component;
public sealed class ObjectInvestigator : Component;

/// <summary>The pictures below are drawn in the order of the tree.</summary>
public sealed class SpriteOrderByHierarchy : Component;
