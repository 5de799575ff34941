using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Plays one clip at a time and tells when it is over.</summary>
sealed class ClipWithEnd(ClipPlayer player, IClock clock)
{
    BaseDelayedCall? delayedCall;

    /// <summary>Without a clip there is nothing to wait for.</summary>
    public void Play(Clip? clip, Action? onComplete)
    {
        Cancel();
        if (clip is null)
        {
            onComplete?.Invoke();
            return;
        }

        if (player[clip.Name]?.Clip != clip)
            player.AddClip(clip, clip.Name);
        player.Play(clip.Name);
        if (onComplete is not null)
            delayedCall = clock.DelaySingleCall(() => End(onComplete), TimeSpan.FromSeconds(clip.Length));
    }

    /// <summary>Whoever waits for the end is not called any more.</summary>
    public void Cancel()
    {
        clock.RemoveDelayedCall(delayedCall);
        delayedCall = null;
        player.Stop();
    }

    void End(Action onComplete)
    {
        delayedCall = null;
        onComplete();
    }
}
