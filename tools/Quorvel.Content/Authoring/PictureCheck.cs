namespace Quorvel.Content;

/// <summary>Checks that everything with an id has the assets that show it, and each hero its colours.</summary>
static class PictureCheck
{
    public static void Run(GameContent content, string assetFolder, Faults faults)
    {
        var ids = content.Ids;
        Expect(ids.Units, "sheets/Units/icon_{0}.svg", "sheets/UnitCards/icon_{0}.svg");
        Expect(ids.Units, "figures/{0}.svg", "figures/{0}_ascended.svg", "figures/{0}_ascended2.svg");
        Expect(ids.Stats.Intersect(content.Units.Units.Values.SelectMany(unit => unit.Stats.Keys)), "sheets/UnitStats/icon_{0}.svg");
        ExpectColours("units/UnitColorDefinitions.json");
        ExpectColours("views/units/UnitRevealColorDefinitions.json");
        Expect(UnitGraphs.Create().Keys.Where(IsShot), "figures/{0}.svg", "units/{0}.xml");
        Expect(ids.Monsters, "sheets/Monsters/icon_{0}.svg", "figures/{0}.svg", "monsters/{0}.xml");
        Expect(ids.PowerUps, "sheets/PowerUps/icon_{0}.svg");
        Expect(ids.Spells, "sheets/Spells/icon_{0}.svg", "battle/effects/{0}_animation.xml");
        Expect(ids.Resources, "sheets/Resources/icon_{0}.svg", "sheets/InlineIcons/{0}.svg");
        Expect(ids.Arenas, "sheets/Arena/icon_{0}.svg");
        Expect(ids.Chests, "sheets/LootContainer/icon_{0}.svg", "figures/lootbox_{0}.svg");
        Expect(ids.Rooms, "sheets/Features/icon_{0}.svg", "castle/stages/KitchenStage0_{0}.xml");

        static bool IsShot(string graph) => graph.EndsWith("_projectile", StringComparison.Ordinal);

        void Expect(IEnumerable<string> things, params string[] files)
        {
            foreach (var id in things)
            {
                foreach (var file in files.Select(file => file.Replace("{0}", id)))
                {
                    if (!File.Exists(Path.Combine(assetFolder, file)))
                        faults.Add(Ids.File, id, $"has no assets/{file}; {(file.EndsWith(".svg", StringComparison.Ordinal) ? "draw it" : "see similar files")}.");
                }
            }
        }

        void ExpectColours(string file)
        {
            var colours = File.ReadAllText(Path.Combine(assetFolder, file));
            foreach (var id in ids.Units.Where(id => !colours.Contains($"\"{id}\"", StringComparison.Ordinal)))
                faults.Add(Ids.File, id, $"has no colours in assets/{file}.");
        }
    }
}
