namespace Quorvel.Engine;

public static class App
{
    internal static void Pump() { }
}
