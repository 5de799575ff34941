using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Localization;

/// <summary>Whatever shows texts by their keys, and shows them anew in another language.</summary>
public abstract class LocalizedComponent : Component
{
    public abstract void UpdateComponent();

    protected override void OnStart() => UpdateComponent();
}

/// <summary>Gives the text beside it the words of a key.</summary>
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

    // Not another Set: a single whole number would be taken for the count.
    public void SetCounted(string newKey, int newPluralCount, params object[]? values)
    {
        (key, pluralCount, parameters) = (newKey, newPluralCount, values);
        UpdateComponent();
    }

    // Formatting writes into its array, and the numbers are needed again for the next language.
    public string GetTranslatedText() =>
        parameters == null ? Loca.GetText(key, pluralCount) : Loca.GetText(key, [.. parameters], pluralCount);

    public override void UpdateComponent()
    {
        text ??= Get<Text>();
        // Without a key the text stays as it was written: templates leave the choice to those who use them.
        if (text != null && key.Length > 0) text.Content = GetTranslatedText();
        OnLocalizedTextChanged?.Invoke();
    }
}

/// <summary>The words of many texts in one place.</summary>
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
