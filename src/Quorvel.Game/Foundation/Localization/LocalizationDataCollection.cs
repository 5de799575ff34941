using Quorvel.Engine;

namespace Quorvel.Localization;

/// <param name="Values">The forms for counts of one, two and so on; the last one also applies to all higher counts.</param>
public sealed record LocalizationDataItem(IReadOnlyList<string> Values)
{
    /// <returns>null if there are no forms.</returns>
    public string? GetForm(int pluralCount) => Values.Count == 0 ? null : Values[Math.Clamp(pluralCount, 1, Values.Count) - 1];
}

/// <summary>The texts of one language.</summary>
/// <remarks>
/// The file format: "[Base.Generic]" starts a group, "Accept = Yes, please" defines Base.Generic.Accept, " | " separates its forms, "\n" is a line
/// break, and "#" starts a comment line.
/// </remarks>
public sealed class LocalizationDataCollection
{
    const string FormSeparator = " | ";

    readonly Dictionary<string, LocalizationDataItem> items = [];

    public IReadOnlyDictionary<string, LocalizationDataItem> DataItems => items;

    public bool ContainsKey(string key) => items.ContainsKey(key);

    public LocalizationDataItem? GetItem(string key) => items.GetValueOrDefault(key);

    public void SetKey(string key, LocalizationDataItem item) => items[key] = item;

    /// <summary>Adds those texts of another collection that are missing in this one.</summary>
    public void Complete(LocalizationDataCollection others)
    {
        foreach (var (key, text) in others.items) items.TryAdd(key, text);
    }

    /// <exception cref="FormatException">The message names the line.</exception>
    public static LocalizationDataCollection Parse(TextAsset file)
    {
        var texts = new LocalizationDataCollection();
        string group = "";
        int number = 0;
        foreach (var line in file.Text.AsSpan().EnumerateLines())
        {
            number++;
            if (line.IsWhiteSpace() || line[0] == '#') continue;
            if (line[0] == '[' && line[^1] == ']')
            {
                group = line[1..^1].ToString();
                continue;
            }
            int split = line.IndexOf(" = ");
            if (split < 0) throw new FormatException($"{file.Name}({number}): expected a [Group] or a \"Key = text\".");
            string value = line[(split + 3)..].ToString().Replace(@"\n", "\n");
            texts.SetKey($"{group}.{line[..split]}", new(value.Split(FormSeparator)));
        }
        return texts;
    }
}
