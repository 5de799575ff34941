using System.Collections.Concurrent;
using Quorvel.Desktop;
using Quorvel.Engine;

const int Fine = 0, Failed = 1, WrongWords = 2;

// The number of log lines shown after a failure. Thousands of earlier ones only report success.
const int LastLines = 40;
try
{
    var line = CommandLine.Parse(args);
    if (line.WantsHelp)
    {
        Console.WriteLine(CommandLine.Help);
        return Fine;
    }
    if (line.Check) return Check(line.ToEngineOptions());
    if (line.Script != null) return Look(line);
    GameLoop.Run(new WindowHost(), line.ToEngineOptions());
    return Fine;
}
catch (Exception e) when (e is NoDisplayException or FormatException or StepFailedException or AuthoringException
    or IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine(e.Message);
    return WrongWords;
}

static int Check(EngineOptions options)
{
    var missing = new List<string>();
    var faults = AssetCheck.Run(options, missing);
    foreach (string m in missing) Console.WriteLine(m);
    foreach (string f in faults) Console.Error.WriteLine(f);
    Console.WriteLine(faults.Count == 0 ? "All assets are valid." : $"Faults in the assets: {faults.Count}");
    return faults.Count == 0 ? Fine : Failed;
}

static int Look(CommandLine line)
{
    var script = new LookScript(line.Script == "-" ? ReadInput() : File.ReadLines(line.Script!), line.AllowErrors);
    // Each script starts with a new player, unless a folder was specified.
    string? fresh = line.DataPath == null ? Directory.CreateTempSubdirectory("quorvel-look-").FullName : null;
    LookHost host;
    var last = new ConcurrentQueue<string>();
    Diagnostics.Output = (kind, text, trace) =>
    {
        script.Listen(kind, text);
        if (kind != LogKind.Log) Diagnostics.ToConsole(kind, text, trace);
        else last.Enqueue(text);
        if (last.Count > LastLines) last.TryDequeue(out _);
    };
    try
    {
        do GameLoop.Run(host = new(script), line.ToEngineOptions() with { DataPath = line.DataPath ?? fresh });
        while (host.WantsRestart);
    }
    finally
    {
        if (fresh != null) Directory.Delete(fresh, true);
    }
    if (host.Failure == null) return Fine;
    foreach (string text in last) Console.WriteLine(text);
    Console.Error.WriteLine(host.Failure);
    return Failed;
}

static IEnumerable<string> ReadInput()
{
    while (Console.ReadLine() is { } line) yield return line;
}
