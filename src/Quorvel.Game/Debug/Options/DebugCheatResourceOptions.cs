using Quorvel.Data;

namespace Quorvel.Debug;

[DebugCategory(Category)]
public sealed class DebugCheatResourceOptions : DebugCustomOptions<DebugCheatResourceOptions>
{
    const string Category = "Resources Cheat - Resource";

    static readonly (string Id, string Name)[] resources =
    [
        (ResourceIds.Trophies, "Trophies"), (ResourceIds.Premium, "Diamonds (Premium)"), (ResourceIds.Gold, "Bucks (Gold)"),
        ("season_pass_tokens", "SeasonPass Tokens"), ("elixir", "Salt (Elixir)"), ("wood", "Chili (Wood)"),
    ];

    [DebugEntry("Amount", 1)]
    public int GetResourceAmount { get; set; } = 100;

    protected internal override IEnumerable<DebugEntry> Series => resources.Select((resource, i) =>
        new DebugCustomEntryDefinition(resource.Name, Category, i + 3, () => GainResource(resource.Id, GetResourceAmount)));

    [DebugEntry("All", 2)]
    public void GetAll()
    {
        foreach (string id in Get<IResourcesDataProvider>().GetAllDefinitions().Select(resource => resource.DefinitionId).Distinct())
            GainResource(id, GetResourceAmount, tell: false);
        TellServer("resource", ("definition-id", "All"), ("amount", GetResourceAmount));
    }
}
