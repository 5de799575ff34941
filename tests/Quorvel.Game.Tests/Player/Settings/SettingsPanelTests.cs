using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Settings;
using Quorvel.Ui;

namespace Quorvel.Tests.Settings;

public sealed class SettingsPanelTests : IDisposable
{
    readonly string files = Directory.CreateTempSubdirectory("quorvel").FullName;

    public void Dispose() => Directory.Delete(files, recursive: true);

    [Fact]
    public void Who_switched_the_music_off_hears_none_in_the_next_game_either()
    {
        using (var game = Open())
        {
            Tap(game, "SettingsPanel/Music/Switch");
            Assert.True(MainScene.Resolve<IAudioService>().IsMuted(AudioChannelEnum.Music));
            Assert.Silent(game.Errors);
        }
        using (GameFiles.Load(files))
        {
            Assert.True(MainScene.Resolve<IAudioService>().IsMuted(AudioChannelEnum.Music));
            Assert.False(MainScene.Resolve<IAudioService>().IsMuted(AudioChannelEnum.GenericEffects));
        }
    }

    [Fact]
    public void Another_language_starts_the_game_anew_and_the_same_one_only_closes_the_list()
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
