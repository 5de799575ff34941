using Quorvel.Content;

const string Usage = """
    usage: dotnet run --project tools/Quorvel.Content -- COMMAND
      check   says what is wrong in content/, and whether assets/ is up to date
      pack    checks, and writes the game's files into assets/
      balance [battles|duels|rival|races|habits|units|powerups|spells|ID]... [NUMBER] [level8]
              plays that many battles for each line with scripted players, and prints who wins, and how long it takes; units, power-ups,
              spells and habits with cards of that level
              IDs are those of units, power-ups and spells, and battles such as PvELevel07Hard
    """;

var root = Repository.FindRoot(Directory.GetCurrentDirectory());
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
    PictureCheck.Run(content.Ids, assetFolder, faults);
    foreach (var fault in faults.All)
        Console.Error.WriteLine(fault);
    if (faults.All.Count > 0)
        return 1;

    var differences = assets.FindDifferences(assetFolder);
    if (args is ["pack"])
        assets.Save(assetFolder);
    else if (differences.Count > 0)
        Console.Error.WriteLine("assets/ is out of date; run the command 'pack', which writes these files:");
    foreach (var file in differences)
        Console.WriteLine("assets/" + file);
    return args is ["check"] && differences.Count > 0 ? 1 : 0;
}
catch (ContentException exception)
{
    Console.Error.WriteLine(exception.Message);
    return 1;
}
