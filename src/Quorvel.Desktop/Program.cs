using Quorvel.Desktop;
using Quorvel.Engine;

try
{
    var line = CommandLine.Parse(args);
    if (line.WantsHelp) { Console.WriteLine(CommandLine.Help); return 0; }
    GameLoop.Run(new WindowHost(), line.ToEngineOptions());
    return 0;
}
catch (FormatException e)
{
    Console.Error.WriteLine(e.Message);
    return 2;
}
