namespace Quorvel.Engine;

/// <summary>Plays clips by name on its object. A finished clip leaves its last pose.</summary>
public sealed class ClipPlayer : Component, IAnimated
{
    readonly ClipRig rig = new();
    readonly List<ClipState> states = [];
    RiggedObject? body;

    [Authored] List<Clip> clips = [];

    /// <summary>The clip that <see cref="Play"/> uses without a name.</summary>
    [Authored] public Clip? Clip { get => field ?? clips.FirstOrDefault(); set; }
    [Authored] public bool PlayAutomatically { get; set; } = true;

    public IReadOnlyList<Clip> Clips => clips;

    /// <summary>Null if there is no clip of that name.</summary>
    public ClipState? this[string name]
    {
        get
        {
            foreach (var s in States)
                if (s.Name == name) return s;
            return null;
        }
    }

    List<ClipState> States
    {
        get
        {
            if (states.Count == 0)
            {
                foreach (var c in clips) states.Add(new(c, c.Name));
                if (Clip is { } own && !clips.Contains(own)) states.Add(new(own, own.Name));
            }
            return states;
        }
    }

    /// <summary>Replaces a clip of the same name.</summary>
    public void AddClip(Clip clip, string name)
    {
        States.RemoveAll(s => s.Name == name);
        States.Add(new(clip, name));
        if (!clips.Contains(clip)) clips.Add(clip);
    }

    /// <summary>Plays a clip from its start, and stops all others.</summary>
    /// <returns>False if there is no such clip.</returns>
    [AuthoredAction]
    public bool Play(string? name = null)
    {
        Stop();
        if (this[name ?? Clip?.Name ?? ""] is not { } state) return false;
        (state.Enabled, state.Time, state.Seen, state.StartedIn) = (true, 0, -1, Engine.Time.Frame);
        Show(state);
        return true;
    }

    [AuthoredAction]
    public void Stop()
    {
        foreach (var s in states) s.Enabled = false;
    }

    /// <summary>Resets all clips to their start, which <see cref="Sample"/> then shows.</summary>
    public void Rewind()
    {
        foreach (var s in states) (s.Time, s.Seen) = (0, -1);
    }

    public bool IsPlaying(string? name = null)
    {
        foreach (var s in states)
            if (s.Enabled && (name == null || s.Name == name)) return true;
        return false;
    }

    /// <summary>Shows all enabled states at their current time.</summary>
    public void Sample()
    {
        foreach (var s in States)
            if (s.Enabled) Show(s);
    }

    void Show(ClipState state)
    {
        rig.TracksOf(state.Clip);
        body ??= new(Owner, rig);
        if (body.Count < rig.Slots.Count) body.Bind();
        body.Show(state.Clip, state.Time);
    }

    void IAnimated.Advance(float seconds)
    {
        for (int i = 0; i < states.Count; i++)
        {
            var s = states[i];
            if (!s.Enabled || s.StartedIn == Engine.Time.Frame) continue;
            float length = s.Length;
            s.Time += seconds * s.Speed;
            bool wrapped = s.Clip.Loop && s.Time >= length, ended = !s.Clip.Loop && s.Time >= length;
            if (wrapped) s.Time %= length;
            else if (ended) (s.Time, s.Enabled) = (length, false);
            float seen = s.Seen;
            s.Seen = s.Time;
            Show(s);
            body!.SendEvents(s.Clip, seen, s.Time, wrapped);
        }
    }

    protected internal override void OnEnabled()
    {
        if (PlayAutomatically) Play();
    }

    protected internal override void OnDisabled() => Stop();
}

/// <summary>The playback state of one clip.</summary>
public sealed class ClipState
{
    internal ClipState(Clip clip, string name) => (Clip, Name) = (clip, name);

    public Clip Clip { get; }
    public string Name { get; }
    public bool Enabled { get; set; }

    /// <summary>In seconds.</summary>
    public float Time { get; set; }
    public float NormalizedTime { get => Length > 0 ? Time / Length : 0; set => Time = value * Length; }
    public float Speed { get; set; } = 1;
    public float Length => Clip.Length;

    /// <summary>The time up to which events were sent; -1: not even those at 0.</summary>
    internal float Seen { get; set; } = -1;
    internal int StartedIn { get; set; }
}
