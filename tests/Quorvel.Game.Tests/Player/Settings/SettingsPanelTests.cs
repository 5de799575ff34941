using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Settings;
using Quorvel.Ui;

namespace Quorvel.Tests.Settings;

public sealed class SettingsPanelTests : IDisposable
{
    readonly string files = Directory.CreateTempSubdirectory("quorvel").FullName;

    public void Dispose() => Directory.Delete(files, recursive: true);

    [Theory]
    [InlineData("Music", "Music")]
    [InlineData("Sounds", "GenericEffects BattleEffects")]
    public void Muted_sounds_stay_muted_even_if_the_game_is_killed(string row, string channels)
    {
        string preferences = Path.Combine(files, "prefs.json"), written;
        using (var game = Open())
        {
            Tap(game, $"SettingsPanel/{row}/Switch");
            Assert.Equal(channels, Muted());
            Assert.Silent(game.Errors);
            written = File.ReadAllText(preferences);
        }

        // Discards what only a regular end has written.
        File.WriteAllText(preferences, written);
        using (Open())
        {
            Assert.Equal(channels, Muted());
            Assert.Equal((row != "Music", row != "Sounds"), (IsOn("Music"), IsOn("Sounds")));
        }

        static bool IsOn(string row) => Input.Script.Find($"SettingsPanel/{row}/Switch")!.Find<Toggle>()!.IsOn;
        static string Muted() => string.Join(' ', new[] { AudioChannelEnum.Music, AudioChannelEnum.GenericEffects, AudioChannelEnum.BattleEffects }
            .Where(MainScene.Resolve<IAudioService>().IsMuted));
    }

    [Fact]
    public void Choosing_another_language_reloads_the_game_and_the_same_one_does_not()
    {
        using var game = Open();
        int reloads = 0;
        MainScene.Resolve<IMessageHubService>().Subscribe<ApplicationMessages.OnReload>(_ => reloads++, this);

        Tap(game, "SettingsPanel/Language");
        Tap(game, "LanguageSelectionPopup/Confirm");
        Assert.Null(Scenes.FindActive("LanguageSelectionPopup"));
        Assert.Equal(0, reloads);

        Tap(game, "SettingsPanel/Language");
        List<LanguageToggleView> rows = [];
        Scenes.FindActive("LanguageSelectionPopup")!.FindAll(rows);
        game.Do(() => rows.Single(row => row.Find<Text>()!.Content == "Русский").Choose());
        Tap(game, "LanguageSelectionPopup/Confirm");
        game.RunUntil(() => reloads == 1, 5);
        game.RunUntil(() => Scenes.IsLoaded("MainScene") && LocalizationService.Instance.CurrentLanguage == Locale.ru_RU, 30);
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void Resetting_the_account_deletes_the_progress_only_after_confirmation()
    {
        using var game = Open();
        var panel = Scenes.FindActive("SettingsPanel")!.Find<SettingsPanelPresenter>()!;
        long atStart = Gold();
        game.Do(() => MainScene.Resolve<IResourceService>().ModifyResource(ResourceIds.Gold, 500, source: ResourceUpdateSource.Cheat));
        bool isBegunAnew = false;
        MainScene.Resolve<IMessageHubService>().Subscribe<ApplicationMessages.OnReload>(_ => isBegunAnew = true, this);

        game.Do(panel.ResetAccount);
        game.Step(0.5f);
        Tap(game, "GenericDecisionPopup/Primary");
        Assert.Equal((false, atStart + 500), (isBegunAnew, Gold()));

        game.Do(panel.ResetAccount);
        game.Step(0.5f);
        Tap(game, "GenericDecisionPopup/Secondary");
        Assert.True(isBegunAnew);
        game.RunUntil(() => Scenes.IsLoaded("MainScene") && Gold() == atStart, 30);
        Assert.Silent(game.Errors);

        static long Gold() => MainScene.Resolve<IResourcesDataProvider>().GetResourceAmount(ResourceIds.Gold);
    }

    HeadlessHost Open()
    {
        var game = GameFiles.EnterMenu(files);
        game.Do(() => MainScene.Resolve<IUiService>().OpenUi(UiViews.Catalogue.SettingsPanel));
        game.RunUntil(() => Scenes.FindActive("SettingsPanel") != null, 5);
        game.Step(1);
        return game;
    }

    static void Tap(HeadlessHost game, string path)
    {
        Input.Script.Tap(path);
        game.Step(0.5f);
        game.Step(0.5f);
    }
}
