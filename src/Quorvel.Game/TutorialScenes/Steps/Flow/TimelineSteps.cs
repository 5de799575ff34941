using System.Collections;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Starts a timeline, which continues after the step has ended.</summary>
sealed class TriggerTimelineStep : TutorialStep
{
    [Authored] readonly TimelinePlayer timeline = null!;
    [Authored] readonly float duration;

    public override IEnumerator Run()
    {
        timeline.Play();
        yield return Wait.Seconds(duration);
    }
}

sealed class JumpToTimelineTimeStep : TutorialStep
{
    [Authored] readonly int targetFrame;
    [Authored] readonly bool stopAtStopFrame;
    [Authored] readonly int stopFrame;
    [Authored] readonly int timelineFrameRate = 60;
    [Authored] readonly TimelinePlayer timeline = null!;

    public override IEnumerator Run()
    {
        timeline.Time = (float)targetFrame / timelineFrameRate;
        if (!stopAtStopFrame)
            yield break;
        yield return Wait.Seconds((float)(stopFrame - targetFrame) / timelineFrameRate);
        timeline.Pause();
    }
}
