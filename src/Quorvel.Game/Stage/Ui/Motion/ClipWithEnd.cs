using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Plays one clip at a time and calls back when it has ended.</summary>
sealed class ClipWithEnd(ClipPlayer player, IClock clock)
{
    BaseDelayedCall? delayedCall;

    /// <summary>Without a clip, <paramref name="onComplete"/> is called immediately.</summary>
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

    /// <summary>Stops the clip without calling back.</summary>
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
