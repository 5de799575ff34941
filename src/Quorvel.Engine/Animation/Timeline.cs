namespace Quorvel.Engine;

/// <summary>Clips of several objects, activations and markers on one timeline. Targets are paths below the player's object.</summary>
/// <example><code>
/// &lt;Timeline&gt;
///   &lt;Clip at="0" target="Reels" clip="@reels_in"/&gt; &lt;Active target="Glow" from="0.5" to="2"/&gt;
///   &lt;Signal at="0.2" call="OnSpin"/&gt; &lt;PowerUpTimelineMarker at="1.5" reelId="0"/&gt;
/// &lt;/Timeline&gt;
/// </code></example>
public sealed class Timeline : ConfigAsset, IAfterAuthored
{
    /// <summary>In seconds; by default, up to the end of its last item.</summary>
    [Authored] public float Duration { get; private set; }
    [Authored, AuthoredContent] internal List<TimelineClip> Clips { get; private set; } = [];
    [Authored, AuthoredContent] internal List<TimelineActivity> Activities { get; private set; } = [];

    /// <summary>In order of time.</summary>
    [Authored, AuthoredContent] internal List<TimelineMarker> Markers { get; private set; } = [];

    void IAfterAuthored.OnAuthored()
    {
        Clips = [.. Clips.OrderBy(c => c.At)];
        Markers = [.. Markers.OrderBy(m => m.At)];
        var ends = Clips.Select(c => c.End).Concat(Activities.Select(a => a.LastTime)).Concat(Markers.Select(m => m.At));
        if (Duration <= 0) Duration = ends.DefaultIfEmpty(0).Max();
    }
}

[AuthoredType("Clip")]
sealed class TimelineClip : IAfterAuthored
{
    [Authored] internal float At;
    [Authored] internal string Target = "";
    [Authored] internal Clip? Clip;

    /// <summary>How long a looping clip is repeated; 0: played once.</summary>
    [Authored] internal float Duration;
    internal float End => At + (Duration > 0 ? Duration : Clip!.Length);

    /// <summary>Converts a time of the timeline to one of the clip.</summary>
    internal float Within(float time)
    {
        float since = Math.Clamp(time, At, End) - At;
        return Clip!.Loop && since > Clip.Length ? since % Clip.Length : since;
    }

    void IAfterAuthored.OnAuthored()
    {
        if (Clip == null) throw new FormatException("No clip specified.");
    }
}

/// <summary>Activates an object for a while.</summary>
[AuthoredType("Active")]
sealed class TimelineActivity
{
    [Authored] internal string Target = "";
    [Authored] internal float From;
    [Authored] internal float To = float.PositiveInfinity;
    internal float LastTime => float.IsFinite(To) ? To : From;
}

[Flags]
public enum MarkerFlags
{
    None = 0,

    /// <summary>Triggers only once per playback.</summary>
    TriggerOnce = 1,

    /// <summary>Also triggers when a jump skips it.</summary>
    Retroactive = 2
}

/// <summary>A point in time that the player reports to its object. Files name the derived classes.</summary>
[AuthoredType]
public abstract class TimelineMarker
{
    [Authored] public float At { get; private set; }
    [Authored] public virtual MarkerFlags Flags { get; private set; }
}

/// <summary>Calls an authored action of the player's object.</summary>
[AuthoredType("Signal")]
public sealed class TimelineSignal : TimelineMarker
{
    [Authored] string call = "";
    [Authored] object? arg;

    internal void Invoke(SceneObject on)
    {
        if (call.Length > 0) AuthoredMethod.Call(on, call, arg);
    }
}

/// <summary>Receives the markers of a timeline that plays on the same object.</summary>
public interface ITimelineReceiver { void OnNotify(TimelinePlayer origin, TimelineMarker marker, object? context); }
