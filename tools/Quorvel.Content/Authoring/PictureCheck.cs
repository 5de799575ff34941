namespace Quorvel.Content;

/// <summary>Whatever has an id is shown somewhere: it needs pictures of the same name.</summary>
static class PictureCheck
{
    public static void Run(Ids ids, string assetFolder, Faults faults)
    {
        Expect(ids.Units, "sheets/Units/icon_{0}.svg", "figures/{0}.svg", "figures/{0}_ascended.svg", "figures/{0}_ascended2.svg");
        Expect(ids.Units, "units/{0}.xml");
        Expect(ids.Monsters, "sheets/Monsters/icon_{0}.svg", "figures/{0}.svg", "monsters/{0}.xml");
        Expect(ids.PowerUps, "sheets/PowerUps/icon_{0}.svg");
        Expect(ids.Spells, "sheets/Spells/icon_{0}.svg");
        Expect(ids.Resources, "sheets/Resources/icon_{0}.svg");
        Expect(ids.Arenas, "sheets/Arena/icon_{0}.svg");
        Expect(ids.Chests, "sheets/LootContainer/icon_{0}.svg");
        Expect(ids.Rooms, "sheets/Features/icon_{0}.svg", "castle/stages/KitchenStage0_{0}.xml");

        void Expect(List<string> things, params string[] files)
        {
            foreach (var id in things)
            {
                foreach (var file in files.Select(file => file.Replace("{0}", id)))
                {
                    if (!File.Exists(Path.Combine(assetFolder, file)))
                        faults.Add(Ids.File, id, $"has no assets/{file}; draw it.");
                }
            }
        }
    }
}
