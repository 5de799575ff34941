using System.Collections;
using Quorvel.Application;
using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Plays the music and ambient sounds of a town once the age transition panel is closed. For scenes with a town; the castle has none.</summary>
public sealed class DummyAudioController : Component
{
    [Authored] DummyAudioConfig audioConfig = null!;
    [Authored] AudioSource ambientAudioSource = null!;
    [Authored] AudioSource cityBackgroundAudioSource = null!;
    [Authored] List<AudioSource> spatialAmbientAudioSources = [];

    [Inject] readonly IAudioService audioService = null!;
    [Inject] readonly IMessageHubService messageHub = null!;

    protected override void OnCreated() => messageHub.Subscribe<UiMessages.AgeTransitionPanelClosed>(_ => PlayTown(), this);
    protected override void OnDestroyed() => messageHub?.UnsubscribeAll(this);

    void PlayTown()
    {
        if (ApplicationHelper.IsWebGL)
            return;
        ambientAudioSource.Play();
        cityBackgroundAudioSource.Play();
        StartRoutine(PlayPlaces(audioConfig.DelayRangeBetweenSpatialSounds.Pick()));
        audioService.PlayMusic(audioConfig.CityMusicAudioContainer);
    }

    IEnumerator PlayPlaces(float delay)
    {
        yield return Wait.Seconds(delay);
        foreach (var source in spatialAmbientAudioSources)
            source.Play();
    }
}
