namespace Quorvel.Engine;

/// <summary>The running application and what the machine does to it.</summary>
public static class App
{
    public static int TargetFrameRate { get; set; } = 30;
    public static bool IsRunning { get; private set; }

    /// <summary>Progress and preferences lie here.</summary>
    public static string DataPath { get; private set; } = "";

    public static void Quit() => IsRunning = false;

    internal static void Pump() { }

    internal static void Begin()
    {
        DataPath = GameLoop.Options.DataPath ?? GameLoop.Host.DataPath;
        Directory.CreateDirectory(DataPath);
        IsRunning = true;
    }
}
