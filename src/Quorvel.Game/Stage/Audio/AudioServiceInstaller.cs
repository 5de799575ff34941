using Quorvel.Engine;

namespace Quorvel.Audio;

/// <summary>Binds its mixer, and the audio service on the same object.</summary>
public sealed class AudioServiceInstaller : InstallerComponent
{
    [Authored] AudioMixer audioMixer = null!;
    [Authored(From = Search.Self)] AudioService audioService = null!;

    public override void InstallBindings(Binder b)
    {
        b.Bind<AudioMixer>().FromInstance(audioMixer);
        b.Bind<IAudioService>().FromInstance(audioService).Eager();
    }
}
