using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Engine.Tests;
using Quorvel.Localization;
using Quorvel.Ticks;
using Quorvel.Ui;

namespace Quorvel.Tests.Localization;

public sealed class LocalizationTests : IDisposable
{
    readonly GameFiles files = new();

    public void Dispose() => files.Dispose();

    /// <summary>Initialises the localisation like the start of the game.</summary>
    static CoreLocalizationService StartOn(string osLanguage)
    {
        var texts = new CoreLocalizationService(osLanguage);
        LocalizationService.SetLocalizationServiceImplementation(texts);
        new LocaInitHandler(texts, new ResourcesLocalisationLoader(), new UserLocaleSetting(texts)).Initialize();
        return texts;
    }

    [Theory]
    [InlineData("en-US", "999|1K|1.9K|999.9K|1M|-1.5K|1000T|12.3|2.3|1K|12.5%|-5%|50%|+1.5K|Level 1500|1d|2h 1m|1m|1h 0m")]
    [InlineData("de-DE", "999|1 Tsd|1,9 Tsd|999,9 Tsd|1 Mio|-1,5 Tsd|1000 Bio|12,3|2,3|1 Tsd|12,5 %|-5 %|50 %|+1,5 Tsd|Stufe 1500|1 T|2 Std 1 Min|1 Min|1 Std 0 Min")]
    public void Numbers_and_times_are_formatted_for_the_locale(string osLanguage, string expected)
    {
        StartOn(osLanguage);
        Assert.Equal(expected, string.Join('|',
            NumberLocalization.ToSimpleValue(999),
            NumberLocalization.ToSimpleValue(1000),
            NumberLocalization.ToSimpleValue(1999),
            NumberLocalization.ToSimpleValue(999_999),
            NumberLocalization.ToSimpleValue(1_000_000),
            NumberLocalization.ToSimpleValue(-1500),
            NumberLocalization.ToSimpleValue(1_000_000_000_000_000),
            NumberLocalization.ToSimpleValue(12.34),
            NumberLocalization.ToSimpleValue(2.3f),
            NumberLocalization.ToSimpleValue(1000.7),
            NumberLocalization.ToPercentage(0.125f, 1),
            NumberLocalization.ToAddedPercentage(-5),
            BalancingValuesDisplayConfiguration.FormatValue(FormattingType.Percentage, Fix64.Half),
            NumberLocalization.ToAddedValue(1500),
            NumberLocalization.ToLevelText(1500),
            Loca.GetTime(TimeSpan.FromHours(25)),
            Loca.GetTime(TimeSpan.FromSeconds(7260.5)),
            Loca.GetTime(TimeSpan.FromSeconds(59.2)),
            Loca.GetTime(TimeSpan.FromHours(1), alwaysShowVerbosePairs: true))
            .Replace('\u00A0', ' ')); // Non-breaking spaces keep a number and its unit on one line.
    }

    [Theory]
    [InlineData("de-CH", "1.5")]
    [InlineData("ja-XX", "1.5")]
    [InlineData("xx-YY", "1,5")]
    public void Number_format_follows_the_device(string osLanguage, string expected)
    {
        StartOn(osLanguage);
        Assert.Equal(expected, NumberLocalization.ToSimpleValue(1.5));
    }

    [Theory]
    [InlineData("de-DE", Locale.de_DE)]
    [InlineData("de-CH", Locale.de_DE)]
    [InlineData("pt-PT", Locale.pt_BR)]
    [InlineData("ru", Locale.ru_RU)]
    [InlineData("en", Locale.en_DK)]
    [InlineData("12", Locale.en_DK)]
    [InlineData("xx-YY", Locale.en_DK)]
    public void Initial_language_matches_the_device_or_falls_back_to_English(string osLanguage, Locale expected) =>
        Assert.Equal(expected, StartOn(osLanguage).CurrentLanguage);

    [Fact]
    public void Labels_follow_the_chosen_language_which_persists()
    {
        var texts = StartOn("en-US");
        var sign = new SceneObject("Sign", asRect: true);
        var (label, words) = (sign.Add<Text>(), sign.Add<LocalizedText>());
        words.Set("Base.Numbers.AddedValue", 5);
        Assert.Equal("+5", label.Content);
        words.SetCounted("Base.QuestlinesPanel.KillAnyMonsters", 2, 1500);
        Assert.Equal("Chase off 1.5K pests", label.Content);

        // Inactive labels must change their language too.
        sign.SetActive(false);
        var hub = new MessageHubService(new CoreMessageHubMainChannel());
        using (new LocaReInitHandler(texts, new UserLocaleSetting(texts), hub)) texts.Switch(Locale.de_DE);
        Assert.Equal("Verjage 1.5\u00A0Tsd Schädlinge", label.Content);

        Assert.Equal(Locale.de_DE, StartOn("en-US").CurrentLanguage);
    }

    [Fact]
    public void Unknown_stored_locale_is_ignored_but_kept()
    {
        foreach (string unknown in (string[])["tlh_QO", "8"])
        {
            Prefs.Set("CurrentLocale", unknown);
            Assert.Equal(Locale.de_DE, StartOn("de-DE").CurrentLanguage);
            Assert.Equal(unknown, Prefs.GetText("CurrentLocale"));
        }

        Prefs.Set("CurrentLocale", "ja_JP");
        Assert.Equal(Locale.en_DK, StartOn("de-DE").CurrentLanguage);
    }

    [Fact]
    public void Countdown_allocates_only_when_its_text_changes()
    {
        StartOn("en-US");
        var pill = files.Game.Load<SceneObject>("TimePill").Result!.Clone();
        var clock = pill.Get<CountdownText>()!;
        clock.SetTime(TimeSpan.FromSeconds(90));
        Assert.Equal(0, Memory.TakenBy(() =>
        {
            for (int i = 0; i < 60; i++) clock.SetTime(TimeSpan.FromSeconds(90 - i / 60.0));
        }));
        clock.SetTime(TimeSpan.FromSeconds(60));
        var label = pill.Find<Text>()!;
        Assert.Equal("1m", label.Content);

        label.Content = "Paused";
        clock.Inject(Calls.Of<IDateTimeProvider>().Service, new TickProvider());
        clock.SetEndTimeAndStartCountdown(default(DateTime).AddMinutes(1));
        Assert.Equal("1m", label.Content);
    }

    [Theory]
    [InlineData(-5, "A")]
    [InlineData(1, "A")]
    [InlineData(2, "B")]
    [InlineData(100, "C")]
    public void Last_plural_form_applies_to_all_larger_counts(int count, string expected) =>
        Assert.Equal(expected, new LocalizationDataItem(["A", "B", "C"]).GetForm(count));

    [Fact]
    public void Missing_texts_are_marked_and_invalid_formats_shown_unformatted()
    {
        StartOn("en-US");
        Assert.Equal("Base.Nothing | missing", Loca.GetText("Base.Nothing"));
        Assert.Null(Loca.GetTextOrNull("Base.Nothing"));
        Assert.Equal("{0} of {1}", new CustomValueFormatter().FormatValue("{0} of {1}", [1]));
    }

    [Fact]
    public void Tags_in_escaped_names_are_shown_as_text()
    {
        StartOn("en-US");
        var label = new SceneObject("Name", asRect: true).Add<Text>();
        label.RichText = true;
        label.Content = Loca.GetText(LocaKeys.Base.Generic.OwnPlayerName, [Text.Escape("<size=900>Bob")]);
        Assert.Equal("<size=900>Bob (you)".Length, label.CharacterCount);
    }
}
