namespace Quorvel.Engine.Tests;

public sealed class AudioTests : IDisposable
{
    readonly HeadlessHost game = HeadlessHost.Start();
    readonly AudioClip tap = Clip("Ui_Button_Tap"), music = Clip("Castle_BackgroundMusic");
    readonly AudioSource source = new SceneObject("source").Add<AudioSource>();

    public void Dispose() => game.Dispose();

    static AudioClip Clip(string name) => new(Path.Combine(AppContext.BaseDirectory, "stage", "sounds", $"{name}.ogg"));

    [Fact]
    public void Without_a_device_sounds_last_as_long_as_with_one()
    {
        Assert.Equal((0.1f, 80f), (MathF.Round(tap.Length, 1), MathF.Round(music.Length, 1)));
        source.PlayOneShot(tap);
        Time.Scale = 0;
        game.Frame(tap.Length * 0.9f);
        Assert.True(source.IsPlaying);
        AudioSystem.Paused = true;
        game.Frame(1);
        Assert.True(source.IsPlaying);
        AudioSystem.Paused = false;
        game.Frame(tap.Length * 0.2f);
        Assert.False(source.IsPlaying);

        (source.Clip, source.Loop, source.Pitch) = (music, true, 2);
        source.Play();
        game.Frame(100);
        Assert.True(source.IsPlaying);
        source.Loop = false;
        game.Frame(19);
        Assert.True(source.IsPlaying);
        game.Frame(2);
        Assert.False(source.IsPlaying);

        source.Play();
        source.Owner.SetActive(false);
        Assert.False(source.IsPlaying);
        source.Play();
        Assert.Equal(3, AudioSystem.Heard.Count);
        Assert.Silent(game.Errors);
    }

    /// <summary>A sound device that only remembers whether it is paused and whether its last voice loops.</summary>
    sealed class Device : IAudioOut
    {
        public bool IsLooping, IsPaused;

        public object Load(string file, bool streamed) => file;
        public void Unload(object sound) { }
        public int Play(object sound, float volume, float pitch, bool loop)
        {
            IsLooping = loop;
            return 1;
        }

        public void Set(int voice, float volume, float pitch, bool loop) => IsLooping = loop;
        public void Stop(int voice) { }
        public void PauseAll(bool paused) => IsPaused = paused;
        public void Update() { }
    }

    [Fact]
    public void A_loop_that_is_switched_off_ends_on_the_device_too()
    {
        var device = new Device();
        game.Audio = device;
        (source.Clip, source.Loop) = (tap, true);
        source.Play();
        Assert.True(device.IsLooping);
        source.Loop = false;
        game.Frame();
        Assert.False(device.IsLooping);
    }

    [Fact]
    public void The_first_sound_waits_if_it_starts_while_the_game_is_minimised()
    {
        var device = new Device();
        game.Audio = device;
        game.Happen(InputKind.Minimized);
        game.Frame();
        game.Frame();
        source.PlayOneShot(music);
        Assert.True(device.IsPaused);
        game.Happen(InputKind.Restored);
        game.Frame();
        Assert.False(device.IsPaused);
    }

    [Fact]
    public void The_volume_of_a_mixer_group_includes_its_parents()
    {
        AudioMixerGroup Group(string path, float decibels)
        {
            var group = new AudioMixerGroup { Decibels = decibels };
            AuthoredMember.Of(typeof(AudioMixerGroup)).Single(m => m.Name == "path").Set(group, path);
            return group;
        }

        var mixer = new AudioMixer();
        AuthoredMember.Of(typeof(AudioMixer)).Single(m => m.Name == "groups").Set(
            mixer, new List<AudioMixerGroup> { Group("Master", -6), Group("Master/Music", -14), Group("Master/Effects", 0) });
        ((IAfterAuthored)mixer).OnAuthored();

        void Play(string group)
        {
            source.Output = mixer.FindGroups(group)[0];
            source.PlayOneShot(tap, 0.5f);
        }

        Play("Music");
        Assert.True(mixer.Set("MusicVolume", -80) && mixer.TryGet("MasterVolume", out float master) && master == -6);
        Assert.False(mixer.Set("Music", 0) || mixer.TryGet("OceanVolume", out _));
        Play("Music");
        Play("Effects");
        Assert.Equal([("Music", 0.05f), ("Music", 0), ("Effects", 0.25f)], AudioSystem.Heard.Select(h => (h.Group, MathF.Round(h.Volume, 2))));
    }
}
