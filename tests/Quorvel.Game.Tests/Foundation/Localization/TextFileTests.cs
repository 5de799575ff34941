using System.Globalization;
using System.Text.RegularExpressions;
using Quorvel.Data;
using Quorvel.Data.Tasks;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Records;

namespace Quorvel.Tests.Localization;

/// <summary>Checks the text files of the translators.</summary>
public sealed partial class TextFileTests
{
    static readonly string folder = Path.Combine(GameFiles.Assets, "resources", "Localization");

    static LocalizationDataCollection Load(string locale) =>
        LocalizationDataCollection.Parse(new TextAsset(locale, File.ReadAllBytes(Path.Combine(folder, locale + ".txt"))));

    [GeneratedRegex(@"\{(\w+)")]
    private static partial Regex Placeholder();

    static IEnumerable<string> PlaceholdersOf(LocalizationDataItem text) =>
        text.Values.SelectMany(form => Placeholder().Matches(form)).Select(m => m.Groups[1].Value).Distinct().Order();

    /// <summary>These are always complete. The others are completed before a release (tools/texts.py shows what is missing), and show English until then.</summary>
    static readonly string[] leading = ["en_DK", "de_DE"];

    [Fact]
    public void Text_files_have_matching_keys_and_valid_placeholders()
    {
        var english = Load("en_DK");
        foreach (string locale in Directory.GetFiles(folder, "*.txt").Select(f => Path.GetFileNameWithoutExtension(f)))
        {
            var texts = Load(locale);
            Assert.Contains($"Base.Locales.{locale}", english.DataItems.Keys);
            if (leading.Contains(locale))
            {
                Assert.Silent(english.DataItems.Keys.Except(texts.DataItems.Keys).Select(key => $"{locale}.txt is missing {key}"));
                Assert.Silent(texts.DataItems.Keys.Except(english.DataItems.Keys).Select(key => $"{locale}.txt contains {key}, which does not exist in English"));
                Assert.Silent(
                    texts.DataItems.Where(text => !PlaceholdersOf(english.GetItem(text.Key)!).SequenceEqual(PlaceholdersOf(text.Value)))
                        .Select(text => $"{locale}.txt has different placeholders in {text.Key}"));
            }
            foreach (var text in texts.DataItems.Values)
            {
                Assert.DoesNotContain("", text.Values);
                // Named placeholders are filled from definitions, numbered ones by the formatter.
                if (!PlaceholdersOf(text).Any(p => char.IsLetter(p[0])))
                    foreach (string form in text.Values)
                        string.Format(CultureInfo.InvariantCulture, form, Enumerable.Repeat<object>(TimeSpan.FromSeconds(99_999), 4).ToArray());
            }
        }
    }

    [GeneratedRegex(@"""((?:Base|Features|Shop)\.[\w.]+)""")]
    private static partial Regex KeyInTemplate();

    [Fact]
    public void Text_keys_in_templates_exist()
    {
        var texts = Load("en_DK");
        var unknown =
            from file in Directory.GetFiles(GameFiles.Assets, "*.xml", SearchOption.AllDirectories)
            from Match key in KeyInTemplate().Matches(File.ReadAllText(file))
            where !texts.ContainsKey(key.Groups[1].Value)
            select $"{Path.GetFileName(file)}: {key.Groups[1].Value}";
        Assert.Silent(unknown);
    }

    [Fact]
    public async System.Threading.Tasks.Task Every_game_design_entry_has_texts()
    {
        var texts = Load("en_DK");
        var design = await HeadlessGameDesign.Load(File.ReadAllText(Path.Combine(GameFiles.Assets, "gamedesign", "Offline_GameDesignResponse.json")));
        string[] keys =
        [
            .. Keys<UnitDefinition>("Features.Units.Names.{0}", "Features.Units.Descriptions.{0}", "Features.Units.CatchPhrases.{0}"),
            .. design.GetAll<UnitDefinition>().SelectMany(unit => unit.GetUnitCardLevel(1)!).Select(stat => "Features.Unit.StatNames." + stat.Key),
            .. Keys<ResourceDefinition>("Features.Resources.Names.{0}", "Features.Resources.Descriptions.{0}"),
            .. Keys<MonsterDefinition>("Base.Monsters.Names.{0}", "Base.Monsters.Descriptions.{0}"),
            .. Keys<PowerUpDefinition>("Features.Battle.PowerUps.Names.{0}", "Features.Battle.PowerUps.Descriptions.{0}"),
            .. Keys<SpellDefinition>("Features.Spells.Names.{0}", "Features.Spells.Descriptions.{0}"),
            .. Keys<RoomDefinition>("Features.Rooms.Names.{0}", "Features.Rooms.Descriptions.{0}", "Features.Rooms.Headline.{0}"),
            .. Keys<QuestlineDefinition>("Base.Questlines.Questline_{0}_Name", "Base.Questlines.Questline_{0}_Start", "Base.Questlines.Questline_{0}_Finish"),
            .. Keys<ArenaDefinition>("Features.Ladder.ArenaLadder.{0}_name"),
        ];
        Assert.True(keys.Length > 150);
        Assert.Silent(keys.Except(texts.DataItems.Keys));

        IEnumerable<string> Keys<T>(params string[] formats) where T : GameDesignDefinition =>
            design.GetAll<T>().SelectMany(d => formats.Select(f => f.Replace("{0}", d.DefinitionId)));
    }
}
