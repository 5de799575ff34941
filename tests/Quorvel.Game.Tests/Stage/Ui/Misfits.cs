using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Tests.Ui;

/// <summary>Collects the texts that do not fit into their space.</summary>
sealed class Misfits(HeadlessHost game, ILocalizationService localization)
{
    readonly SortedSet<string> found = new(StringComparer.Ordinal);
    readonly List<Text> texts = [];

    public IEnumerable<Locale> EachLanguage()
    {
        foreach (var language in localization.AvailableLanguages)
        {
            game.Do(() => localization.Switch(language));
            yield return language;
        }
    }

    /// <summary>Checks every text of every open view.</summary>
    public void Note()
    {
        texts.Clear();
        Components.All(texts);
        foreach (var text in texts)
            if (text.Find<UiPresenter>(Search.Parents) is not null)
                Note(text);
    }

    /// <summary>Checks every text as soon as an object exists at the path.</summary>
    public void NoteWhenOpen(string path)
    {
        game.RunUntil(() => game.Touch.Find(path) is not null, maxSeconds: 60);
        game.Step(0.5f);
        Note();
    }

    /// <summary>Checks other contents that the text at the path may have.</summary>
    public void Try(string path, IEnumerable<string> contents)
    {
        var text = game.Touch.Find(path)!.Find<Text>()!;
        foreach (var content in contents)
        {
            text.Content = content;
            Note(text);
        }
    }

    public void Check() => Assert.True(found.Count == 0, string.Join("\n", found));

    void Note(Text text)
    {
        if (text.Misfit is { } misfit)
            found.Add($"{text.Owner.Path} {localization.CurrentLanguage}: \"{text.Content}\" is {misfit}");
    }
}
