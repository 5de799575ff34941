namespace Quorvel.Engine;

public class TouchInput : Component
{
    internal static void StepFingers() { }
    internal static void SendEvents() { }
}
