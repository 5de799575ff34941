using Quorvel.Application;
using Quorvel.Audio;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Ticks;

namespace Quorvel.Tests.Audio;

/// <summary>The game's own sounds, mixer and pools, in a scene with nothing else.</summary>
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
    public void Every_sound_of_the_game_is_heard_on_its_channel()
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
        // A pool takes its channel from the first sound that plays in it.
        Assert.All(
            Catalogue.Values.Where(s => s.AudioChannel != AudioChannelEnum.Music).GroupBy(s => s.AudioCategory),
            category => Assert.Single(category.Select(s => s.AudioChannel).Distinct()));
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void A_hail_of_hits_stays_bearable()
    {
        audio.PlaySoundEffect(sounds.Battle_Player_Life_Lost);
        audio.PlaySoundEffect(sounds.Battle_Player_Life_Lost);
        game.Frame();
        Assert.Single(Heard);

        // The gap runs on real time: a stopped battle does not swallow the next sound.
        Time.Scale = 0;
        game.Step(0.3f);
        audio.PlaySoundEffect(sounds.Battle_Player_Life_Lost);
        Assert.Equal(2, Heard.Count());

        // Eight important sounds at a time, the others are dropped.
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
    public void Music_fades_over_and_the_last_wish_counts()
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
    public void A_muted_channel_stays_silent_whatever_screens_ask_for_and_comes_back_as_it_was()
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
    public void A_view_is_heard_when_it_is_shown_not_when_it_is_loaded()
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
    public void A_battle_is_heard_from_its_first_unit_to_its_end()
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

        // Both merge at once, and the rival's new hero appears first.
        hub.Publish(new SimulationMessages.UnitsMergedMessage(players.OwnPlayerId));
        hub.Publish(new SimulationMessages.UnitsMergedMessage(rival));
        Hear("", new BattleMessages.UnitViewSpawnedMessage(rival, null!, new UnitView { MergeRank = 2 }));
        Hear("Battle_Unit_Merge", new BattleMessages.UnitViewSpawnedMessage(players.OwnPlayerId, null!, new UnitView { MergeRank = 2 }));

        Hear("Battle_Match_Defeat", new BattleMessages.MatchEndedMessage(new(rival, null!, [])));
        Hear("Battle_BackgroundMusic", new BattleMessages.RestartBattleMessage());
        Hear("Battle_Match_Win", new BattleMessages.MatchEndedMessage(new(players.OwnPlayerId, null!, [])));
        Assert.DoesNotContain(Sources, s => s is { Loop: true, IsPlaying: true });

        // Who reads the result hears the menu from afar, and then goes on hearing it there.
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
