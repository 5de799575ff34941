namespace Quorvel.Engine;

public interface IInitializable { void Initialize(); }
public interface ITickable { void Tick(); }
public interface ILateTickable { void LateTick(); }

/// <summary>All living containers: the project's first, then those of the scenes in load order.</summary>
static class Containers
{
    internal static void Tick() { }
    internal static void LateTick() { }
}
