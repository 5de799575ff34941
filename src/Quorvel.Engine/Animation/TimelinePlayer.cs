namespace Quorvel.Engine;

/// <summary>Plays a timeline on its object.</summary>
public sealed class TimelinePlayer : Component, IAnimated
{
    readonly HashSet<TimelineMarker> triggered = [];
    (ClipRig Rig, RiggedObject? Body)[]? bodies;

    float time;

    /// <summary>The time last shown; -1: none.</summary>
    float shown = -1;

    /// <summary>The index of the next marker.</summary>
    int next;
    int startedIn;

    /// <summary>A new one starts from its beginning.</summary>
    [Authored]
    public Timeline? Timeline
    {
        get;
        set
        {
            (field, bodies, shown) = (value, null, -1);
            Rewind();
        }
    }

    /// <summary>At 0 the timeline stands still, but is still playing.</summary>
    [Authored] public float Speed { get; set; } = 1;

    public bool IsPlaying { get; private set; }
    public float Duration => Timeline?.Duration ?? 0;

    /// <summary>
    /// In seconds. A jump is shown in the next frame, or by <see cref="Evaluate"/>. Of the markers that it skips, only the retroactive ones are
    /// triggered.
    /// </summary>
    public float Time
    {
        get => time;
        set
        {
            time = Math.Clamp(value, 0, Duration);
            if (Timeline is not { Markers: var markers }) return;
            int from = next, to = markers.FindIndex(m => m.At > time);
            next = to < 0 ? markers.Count : to;
            for (int i = from; i < next; i++)
                if (markers[i].Flags.HasFlag(MarkerFlags.Retroactive)) Tell(markers[i]);
        }
    }

    /// <summary>Raised at the end, and by <see cref="Stop"/>.</summary>
    public event Action<TimelinePlayer>? Stopped;

    /// <summary>Continues at the current time, or starts over after the end.</summary>
    [AuthoredAction]
    public void Play()
    {
        if (IsPlaying || Timeline == null) return;
        if (time >= Duration) Rewind();
        (IsPlaying, startedIn) = (true, Engine.Time.Frame);
        Evaluate();
    }

    public void Pause() => IsPlaying = false;

    /// <summary>Keeps what is shown; the next <see cref="Play"/> starts at the beginning.</summary>
    public void Stop()
    {
        if (!IsPlaying && time == 0) return;
        Rewind();
        End();
    }

    void Rewind()
    {
        (time, next) = (0, 0);
        triggered.Clear();
    }

    void End()
    {
        IsPlaying = false;
        Stopped.CallEach(this);
    }

    void IAnimated.Advance(float seconds)
    {
        seconds *= Speed;
        if (!IsPlaying || startedIn == Engine.Time.Frame || seconds <= 0) return;
        float from = time, to = MathF.Min(time + seconds, Duration);
        var markers = Timeline!.Markers;
        while (next < markers.Count && markers[next].At <= to)
        {
            var marker = markers[next++];
            time = marker.At;
            Tell(marker);
            if (!IsPlaying) return;
            // A receiver has stopped or moved the timeline, so the rest of this frame's time is dropped.
            if (Speed != 0 && time == marker.At) continue;
            to = time;
            break;
        }
        time = to;
        Evaluate();
        for (int i = 0; i < bodies!.Length; i++) SendEvents(Timeline.Clips[i], bodies[i].Body, from);
        if (IsPlaying && time >= Duration) End();
    }

    // ------------------------------------------------------------------ showing

    /// <summary>Shows the state at the current time.</summary>
    public void Evaluate()
    {
        if (Timeline == null) return;
        bodies ??= new (ClipRig, RiggedObject?)[Timeline.Clips.Count];
        // After a jump back, clips that are yet to come are undone, the latest first.
        for (int i = bodies.Length - 1; i >= 0; i--)
            if (time < Timeline.Clips[i].At && shown >= Timeline.Clips[i].At) bodies[i].Body?.ShowRest();
        for (int i = 0; i < bodies.Length; i++) Show(Timeline.Clips[i], ref bodies[i]);
        foreach (var a in Timeline.Activities) TargetOf(a.Target)?.SetActive(time >= a.From && time < a.To);
        shown = time;
    }

    void Show(TimelineClip item, ref (ClipRig Rig, RiggedObject? Body) on)
    {
        // Clips that haven't begun, or ended earlier, leave their object alone.
        if (time < item.At || time > item.End && shown > item.End) return;
        if (on.Body == null)
        {
            if (TargetOf(item.Target) is not { } target) return;
            on.Rig = new();
            on.Rig.TracksOf(item.Clip!);
            on.Body = new(target, on.Rig);
            on.Body.Bind();
        }
        on.Body.Show(item.Clip!, item.Within(time));
    }

    SceneObject? TargetOf(string path) => path.Length == 0 ? Owner : Transform.Find(path)?.Owner;

    void SendEvents(TimelineClip item, RiggedObject? body, float from)
    {
        if (body == null || time < item.At || from >= item.End) return;
        // A timeline that was held exactly where the clip begins has sent the events there already.
        float before = from < item.At || from == 0 ? -1 : item.Within(from), now = item.Within(time);
        body.SendEvents(item.Clip!, before, now, wrapped: now < before);
    }

    void Tell(TimelineMarker marker)
    {
        if (marker.Flags.HasFlag(MarkerFlags.TriggerOnce) && !triggered.Add(marker)) return;
        (marker as TimelineSignal)?.Invoke(Owner);
        foreach (var c in Owner.components.ToArray())
            try { (c as ITimelineReceiver)?.OnNotify(this, marker, null); }
            catch (Exception e) { Diagnostics.Exception(e, c); }
    }
}
