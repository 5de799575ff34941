namespace Quorvel.Engine;

public class PointerSystem : Component
{
    internal static void Step() { }
}
