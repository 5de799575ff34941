using Quorvel.Application;
using Quorvel.Audio;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Ticks;

namespace Quorvel.Tests.Audio;

/// <summary>Uses the game's real sounds, mixer and pools in an otherwise empty scene.</summary>
public sealed class AudioServiceTests : IDisposable
{
    readonly GameFiles files = new("""
        <Scene>
          <Object name="Context"><SceneContext name="Main" installers="#audio @AssetCatalogues"/></Object>
          <Use template="GameAudio" id="audio"/>
          <Object name="Popup"><PlaySoundEffect soundEffect="Reward_LootBoxOpening"/></Object>
        </Scene>
        """);

    readonly HeadlessHost game;
    readonly IAudioService audio;
    readonly AudioMixer mixer;
    readonly AudioAssetCatalogue sounds;

    public AudioServiceTests()
    {
        game = files.Game;
        var services = Scenes.Active.Container!;
        (audio, mixer, sounds) = (services.Resolve<IAudioService>(), services.Resolve<AudioMixer>(), services.Resolve<AudioAssetCatalogue>());
    }

    public void Dispose() => files.Dispose();

    float Level(string channel) => mixer.TryGet(channel + "Volume", out float level) ? level : float.NaN;

    Dictionary<string, AudioContainer> Catalogue => typeof(AudioAssetCatalogue).GetProperties()
        .Where(p => p.PropertyType == typeof(AudioContainer))
        .ToDictionary(p => p.Name, p => (AudioContainer)p.GetValue(sounds)!);

    static List<AudioSource> Sources
    {
        get
        {
            List<AudioSource> all = [];
            Components.All(all);
            return all;
        }
    }

    static IEnumerable<string> Heard => AudioSystem.Heard.Select(h => h.Clip);

    [Fact]
    public void Every_sound_plays_on_its_channel()
    {
        Assert.Equal(37, Catalogue.Count);
        foreach (var (name, sound) in Catalogue)
        {
            if (sound.AudioChannel == AudioChannelEnum.Music) audio.PlayMusic(sound);
            else Assert.NotNull(audio.PlaySoundEffect(sound));
            game.Step(5);
            Assert.StartsWith(name, AudioSystem.Heard[^1].Clip);
            Assert.Equal(sound.AudioChannel.ToString(), AudioSystem.Heard[^1].Group);
            Assert.All(sound.Elements, e => Assert.True(e.AudioClipReference.IsValid));
        }
        // A category's sources take their channel from the first sound played in it.
        Assert.All(
            Catalogue.Values.Where(s => s.AudioChannel != AudioChannelEnum.Music).GroupBy(s => s.AudioCategory),
            category => Assert.Single(category.Select(s => s.AudioChannel).Distinct()));
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void Repeated_and_excess_sounds_are_dropped()
    {
        audio.PlaySoundEffect(sounds.Battle_Player_Life_Lost);
        audio.PlaySoundEffect(sounds.Battle_Player_Life_Lost);
        game.Frame();
        Assert.Single(Heard);

        // The minimum gap is in real time, so a paused battle does not suppress the next sound.
        Time.Scale = 0;
        game.Step(0.3f);
        audio.PlaySoundEffect(sounds.Battle_Player_Life_Lost);
        Assert.Equal(2, Heard.Count());

        // At most eight important sounds play at a time; the others are dropped.
        var important = Catalogue.Values.Where(s => s.AudioCategory == AudioCategory.BattleImportant).ToList();
        foreach (var sound in important)
        {
            audio.PlaySoundEffect(sound);
            game.Step(5);
        }
        Assert.Equal(8, important.Count(s => audio.PlaySoundEffect(s) != null));

        audio.CleanUpCastleEffects();
        Assert.Equal(8, Sources.Count(s => s.IsPlaying));
        audio.CleanUpBattleEffects();
        game.Frame();
        Assert.DoesNotContain(Sources, s => s.IsPlaying);
    }

    [Fact]
    public void A_sound_that_was_paused_with_the_game_reports_its_end_only_when_it_has_ended()
    {
        bool hasEnded = false;
        audio.PlaySoundEffect(sounds.Battle_Match_Win, _ => hasEnded = true);
        game.Step(1);
        game.Happen(InputKind.Minimized);
        game.Step(10);
        game.Happen(InputKind.Restored);
        game.Step(3);
        Assert.False(hasEnded);
        game.Step(1);
        Assert.True(hasEnded);
    }

    [Fact]
    public void Music_cross_fades_to_the_latest_request()
    {
        audio.PlayMusic(sounds.Castle_BackgroundMusic);
        audio.PlayMusic(sounds.Battle_BackgroundMusic);
        game.Step(1.2f);
        Assert.StartsWith("Battle_BackgroundMusic", Assert.Single(Heard));

        audio.PlayMusic(sounds.Castle_BackgroundMusic);
        game.Step(1.2f);
        Assert.Equal([0, 0.7f], Sources.Where(s => s.Loop).Select(s => s.Volume).Order());

        audio.StopMusic();
        game.Step(0.3f);
        Assert.All(Sources, s => Assert.False(s.IsPlaying));
    }

    [Fact]
    public void Muted_channel_ignores_volume_changes_and_returns_to_its_base_volume()
    {
        audio.TurnDownChannels(AudioChannelEnum.Music);
        game.Step(0.5f);
        audio.SetMute(AudioChannelEnum.Music, true, writeToDisk: true);
        audio.TurnChannelsBackToBaseVolume(AudioChannelEnum.Music);
        game.Step(2);
        Assert.Equal((-80, 1), (Level("Music"), Prefs.GetInt("Halcyra.Modules.Audio.Mute_Music")));

        audio.SetMute(AudioChannelEnum.Music, false, writeToDisk: true);
        Assert.Equal((0, 0), (Level("Music"), Prefs.GetInt("Halcyra.Modules.Audio.Mute_Music")));

        audio.TurnDownChannels(AudioChannelEnum.Music);
        game.Step(2);
        Assert.Equal(-7.5f, Level("Music"));
        audio.TurnChannelsBackToBaseVolume(AudioChannelEnum.Music);
        game.Step(2);
        Assert.Equal(0, Level("Music"));
    }

    [Fact]
    public void New_audio_device_restarts_the_music_at_its_current_level()
    {
        audio.PlayMusic(sounds.Castle_BackgroundMusic);
        audio.TurnDownChannels(AudioChannelEnum.Music);
        game.Step(2);
        game.Happen(InputKind.AudioDeviceChanged);
        game.Frame();
        Assert.Equal((2, -7.5f), (Heard.Count(), Level("Music")));
    }

    [Fact]
    public void View_plays_its_sound_when_shown_but_not_when_loaded()
    {
        var popup = Scenes.FindActive("Popup")!;
        popup.SetActive(false);
        game.Step(2);
        Assert.Equal((0, 0), (Heard.Count(), Level("Music")));

        popup.SetActive(true);
        game.Step(2);
        Assert.Equal("Reward_LootBoxOpening", Assert.Single(Heard));
        Assert.Equal(-7.5f, Level("Music"));
    }

    [Fact]
    public void Battle_events_play_their_sounds()
    {
        var hub = new MessageHubService(new CoreMessageHubMainChannel());
        var players = new PlayersModel { OwnPlayerId = new PlayerId("Me") };
        using var controller = new AudioController(hub, sounds, audio, new(), new PlayersDataProvider(players, new DateTimeProvider(new DateTimeWrapper())));
        controller.Initialize();
        var rival = new PlayerId("Bot");

        Hear("Castle_BackgroundMusic", new GameStateMessages.MainMenuStateEnteredMessage());
        Hear("Battle_BackgroundMusic", new GameStateMessages.BattleStateEnteredMessage());
        Hear("Battle_Unit_Placement", new BattleMessages.UnitsChangedMessage(rival, UnitSpawned: true));
        Hear("", new BattleMessages.UnitsChangedMessage(rival, UnitSpawned: false));
        Hear("Battle_Player_Life_Lost", new BattleMessages.PlayerHealthChangedMessage(rival, NewHealth: 2, OldHealth: 3));
        Hear("", new BattleMessages.PlayerHealthChangedMessage(rival, NewHealth: 3, OldHealth: 3));
        Hear("Battle_Spell_Petrify", new BattleMessages.SpellCastMessage(rival, new SpellDefinition("spell_petrify"), 1));
        Hear("", new BattleMessages.SpellCastMessage(rival, new SpellDefinition("spell_cloning"), 1));

        // Both players merge at the same time, and the opponent's new unit appears first.
        hub.Publish(new SimulationMessages.UnitsMergedMessage(players.OwnPlayerId));
        hub.Publish(new SimulationMessages.UnitsMergedMessage(rival));
        Hear("", new BattleMessages.UnitViewSpawnedMessage(rival, null!, new UnitView { MergeRank = 2 }));
        Hear("Battle_Unit_Merge", new BattleMessages.UnitViewSpawnedMessage(players.OwnPlayerId, null!, new UnitView { MergeRank = 2 }));

        Hear("Battle_Match_Defeat", new BattleMessages.MatchEndedMessage(new(rival, null!, [])));
        Hear("Battle_BackgroundMusic", new BattleMessages.RestartBattleMessage());
        Hear("Battle_Match_Win", new BattleMessages.MatchEndedMessage(new(players.OwnPlayerId, null!, [])));
        Assert.DoesNotContain(Sources, s => s is { Loop: true, IsPlaying: true });

        // The menu music starts quietly while the result is shown, and continues in the menu.
        game.Step(5);
        Assert.Equal(("Castle_BackgroundMusic", -8), (Heard.Last(), Level("Music")));
        Hear("", new GameStateMessages.MainMenuStateEnteredMessage());
        Assert.Contains(Sources, s => s is { Loop: true, IsPlaying: true });
        game.Step(2);
        Assert.Equal(0, Level("Music"));

        void Hear<T>(string sound, T message) where T : IMessage
        {
            int before = AudioSystem.Heard.Count;
            hub.Publish(message);
            game.Step(3);
            Assert.StartsWith(sound, Heard.Skip(before).SingleOrDefault() ?? "");
            Assert.Equal(sound.Length > 0, AudioSystem.Heard.Count > before);
        }
    }
}
