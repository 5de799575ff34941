using Quorvel.Content;

const string Usage = """
    usage: dotnet run --project tools/Quorvel.Content -- COMMAND
      check   validates content/ and reports whether assets/ is up to date
      pack    validates content/ and writes the game's files into assets/
      balance [battles|duels|rival|races|habits|units|powerups|spells|ID]... [NUMBER] [level8]
              simulates NUMBER battles per line between scripted players and prints win rates and durations; with level8, units, power-ups,
              spells and habits are measured with cards of level 8
              ID is a unit, a power-up, a spell or a battle such as PvELevel07Hard
    """;

var root = Repository.FindRoot(AppContext.BaseDirectory);
var assetFolder = Path.Combine(root, "assets");
if (args is not (["check" or "pack"] or ["balance", ..]))
{
    Console.Error.WriteLine(Usage);
    return 2;
}

try
{
    var content = Repository.LoadContent(root);
    if (args is ["balance", .. var what])
    {
        BalanceReport.Print(content, what);
        return 0;
    }

    var faults = new Faults();
    var assets = new PackedAssets(content, faults);
    PictureCheck.Run(content, assetFolder, faults);
    foreach (var fault in faults.All)
        Console.Error.WriteLine(fault);
    if (faults.All.Count > 0)
        return 1;

    var differences = assets.FindDifferences(assetFolder);
    if (args is ["pack"])
        assets.Save(assetFolder);
    else if (differences.Count > 0)
        Console.Error.WriteLine("assets/ is out of date. Run the command 'pack' to update these files:");
    foreach (var file in differences)
        Console.WriteLine("assets/" + file);
    return args is ["check"] && differences.Count > 0 ? 1 : 0;
}
catch (Exception exception) when (exception is ContentException or IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine(exception.Message);
    return 1;
}
