using System.Reflection;
using Quorvel.Localization;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>The key of a tutorial text. Scenes write it without the prefix "Features.Tutorial."; a scene with an unknown key fails to load.</summary>
public sealed record LocalizationKeyProperty(string Key)
{
    const string Group = "Features.Tutorial.";

    static readonly Lazy<HashSet<string>> known = new(() => [.. KeysOf(typeof(LocaKeys.Features.Tutorial))]);

    public string GetTranslatedText() => Loca.GetText(Key);

    public static LocalizationKeyProperty Parse(string key) =>
        known.Value.Contains(Group + key) ? new(Group + key) : throw new FormatException($"There is no text '{Group}{key}'.");

    static IEnumerable<string> KeysOf(Type group) =>
        group.GetFields(BindingFlags.Public | BindingFlags.Static).Select(field => (string)field.GetRawConstantValue()!)
            .Concat(group.GetNestedTypes().SelectMany(KeysOf));
}
