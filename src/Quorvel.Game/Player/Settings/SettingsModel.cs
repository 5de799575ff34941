using Quorvel.Configuration;
using Quorvel.Engine;

namespace Quorvel.Settings;

public interface ISettingsDataProvider
{
    bool IsMusicMuted();
    bool IsSfxMuted();
}

public interface ISettingsService
{
    void SaveMusicMuted(bool isMuted);
    void SaveSfxMuted(bool isMuted);

    /// <summary>Resets to the default: everything is audible.</summary>
    void DeleteAll();
}

/// <summary>The player's sound settings. They are stored per device, not with the player's progress.</summary>
sealed class SettingsModel : ISettingsDataProvider, ISettingsService
{
    const string MusicMuted = "MUSIC_MUTED", SfxMuted = "SFX_MUTED";

    public bool IsMusicMuted() => PlayerPrefsHelper.GetBool(MusicMuted);
    public bool IsSfxMuted() => PlayerPrefsHelper.GetBool(SfxMuted);
    public void SaveMusicMuted(bool isMuted) => Save(MusicMuted, isMuted);
    public void SaveSfxMuted(bool isMuted) => Save(SfxMuted, isMuted);

    public void DeleteAll()
    {
        Prefs.Delete(MusicMuted);
        Prefs.Delete(SfxMuted);
    }

    static void Save(string key, bool isMuted)
    {
        PlayerPrefsHelper.SetBool(key, isMuted);
        Prefs.Save();
    }
}

public sealed class SettingsInstaller : Installer
{
    public override void InstallBindings(Binder b) => b.Bind<SettingsModel>().ToInterfaces();
}
