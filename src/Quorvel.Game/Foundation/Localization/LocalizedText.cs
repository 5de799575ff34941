using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Localization;

/// <summary>Shows localised texts, and is updated when the language changes.</summary>
public abstract class LocalizedComponent : Component
{
    public abstract void UpdateComponent();

    protected override void OnStart() => UpdateComponent();
}

/// <summary>Shows a key's text in the <see cref="Text"/> on the same object.</summary>
public sealed class LocalizedText : LocalizedComponent
{
    [Authored] string key = "";
    [Authored] int pluralCount;
    object[]? parameters;
    Text? text;

    public event Action? OnLocalizedTextChanged;

    public string Key
    {
        get => key;
        set => SetCounted(value, pluralCount, parameters);
    }

    public int PluralCount
    {
        get => pluralCount;
        set => SetCounted(key, value, parameters);
    }

    public void SetParameters(params object[] values) => SetCounted(key, pluralCount, values);

    public void Set(string newKey, params object[]? values) => SetCounted(newKey, 0, values);

    // Not an overload of Set, where a single int would bind to the plural count instead of the values.
    public void SetCounted(string newKey, int newPluralCount, params object[]? values)
    {
        (key, pluralCount, parameters) = (newKey, newPluralCount, values);
        UpdateComponent();
    }

    // Formatting modifies its array, and the original values are needed again for the next language.
    public string GetTranslatedText() =>
        parameters == null ? Loca.GetText(key, pluralCount) : Loca.GetText(key, [.. parameters], pluralCount);

    public override void UpdateComponent()
    {
        text ??= Get<Text>();
        // Without a key the authored text stays, so that templates can leave the key to their users.
        if (text != null && key.Length > 0) text.Content = GetTranslatedText();
        OnLocalizedTextChanged?.Invoke();
    }
}

/// <summary>Localises several texts at once.</summary>
public sealed class MultiLocalizationComponent : LocalizedComponent
{
    [Authored] List<TextEntry> entries = [];

    public override void UpdateComponent()
    {
        for (int i = 0; i < entries.Count; i++)
            if (entries[i] is { Text: { } text } entry) text.Content = Loca.GetText(entry.Key, entry.PluralCount);
            else
                CoreLogger.Error(
                    LocalizationLoggerTags.Localization_Component, $"Please assign text to multi text component: {Owner.Name} entry: {i + 1}");
    }
}

[AuthoredType]
public sealed class TextEntry
{
    [Authored] public string Key { get; private set; } = "";
    [Authored] public int PluralCount { get; private set; }
    [Authored] public Text? Text { get; private set; }
}
