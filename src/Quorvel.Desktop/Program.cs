using Quorvel.Desktop;
using Quorvel.Engine;

try
{
    var line = CommandLine.Parse(args);
    if (line.WantsHelp) { Console.WriteLine(CommandLine.Help); return 0; }
    if (line.Check)
    {
        var faults = AssetCheck.Run(line.ToEngineOptions());
        foreach (string fault in faults) Console.WriteLine(fault);
        return faults.Count == 0 ? 0 : 1;
    }
    GameLoop.Run(new WindowHost(), line.ToEngineOptions());
    return 0;
}
catch (FormatException e)
{
    Console.Error.WriteLine(e.Message);
    return 2;
}
