using System.Runtime.CompilerServices;

namespace Quorvel.Engine;

/// <summary>
/// Plays the clips of a figure that its controller chooses. Disabling it keeps the pose and the parameters; deactivating the object resets
/// them.
/// </summary>
[OnlyOnePerObject]
public sealed class Animator : Component, IAnimated
{
    const int MostChanges = 4;

    /// <summary>By clip set, or by controller for figures without one. Battles load these assets anew each time, and the rigs are freed with them.</summary>
    static readonly ConditionalWeakTable<object, Dictionary<AnimatorController, Rig>> rigs = [];

    [OnEngineStart]
    internal static void Reset() => rigs.Clear();

    /// <summary>The data shared by all figures with the same controller and clips.</summary>
    sealed class Rig
    {
        internal readonly ClipRig Clips = new();
        internal readonly Clip?[] ByState;

        /// <summary>For each state, which members its clip drives.</summary>
        internal readonly bool[][] Drives;

        internal Rig(AnimatorController controller, ClipSet? clips)
        {
            ByState = [.. controller.States.Select(s => clips?.Find(s.clip) ?? controller.DefaultClips?.Find(s.clip))];
            for (int i = 0; i < ByState.Length; i++)
            {
                if (ByState[i] is { } clip) Clips.TracksOf(clip);
                else if (controller.States[i].clip is { Length: > 0 } missing)
                    Diagnostics.Warning($"'{controller.Name}' needs the clip '{missing}', which '{clips?.Name}' does not contain.");
            }
            Drives = Array.ConvertAll(ByState, clip =>
            {
                var driven = new bool[Clips.Slots.Count];
                if (clip != null)
                    foreach (var (slot, _) in Clips.TracksOf(clip)) driven[slot] = true;
                return driven;
            });
        }
    }

    Rig? rig;
    RiggedObject body = null!;
    float[] parameters = [];
    AnimatorBehaviour[][] behaviours = [];

    /// <summary>For each member that clips drive: its value when the blend began, and whether it may differ from its rest value.</summary>
    float[] blendFrom = [];
    bool[] isMoved = [];

    int state, startedIn, changedIn, activity = -1;

    /// <summary>The time in the state's clip in seconds, and the time up to which its events were sent; -1: not even those at 0.</summary>
    float time, seen;
    float blendTime, blendLength;

    /// <summary>Whether the clip has reached its end, and whether members of the previous state are returning to their rest values.</summary>
    bool hasRun, isReturning;

    [Authored] public AnimatorController? Controller { get; private set; }

    /// <summary>The figure's own clips.</summary>
    [Authored] public ClipSet? Clips { get; private set; }
    [Authored] public float Speed { get; set; } = 1;

    public AnimatorState? CurrentState => rig == null ? null : Controller!.States[state];

    /// <summary>The new state's clip while the state is changing, otherwise null.</summary>
    public Clip? NextClip => changedIn > 0 && (blendTime < blendLength || Time.Frame <= changedIn + 1) ? rig?.ByState[state] : null;

    // ------------------------------------------------------------------ parameters

    /// <summary>The id of a parameter name, the same on every machine and never 0.</summary>
    public static int Id(string name)
    {
        uint hash = 2166136261;
        foreach (char c in name) hash = (hash ^ c) * 16777619;
        return hash == 0 ? 1 : (int)hash;
    }

    public void SetInteger(int id, int value) => Set(id, value);
    public void SetFloat(int id, float value) => Set(id, value);
    public void SetBool(int id, bool value) => Set(id, value ? 1 : 0);
    public void SetTrigger(int id) => Set(id, 1);
    public void ResetTrigger(int id) => Set(id, 0);
    public int GetInteger(int id) => (int)Get(id);
    public float GetFloat(int id) => Get(id);
    public bool GetBool(int id) => Get(id) != 0;

    public void SetInteger(string name, int value) => Set(Id(name), value);
    public void SetFloat(string name, float value) => Set(Id(name), value);
    public void SetBool(string name, bool value) => Set(Id(name), value ? 1 : 0);
    [AuthoredAction] public void SetTrigger(string name) => Set(Id(name), 1);
    public void ResetTrigger(string name) => Set(Id(name), 0);
    public int GetInteger(string name) => (int)Get(Id(name));
    public float GetFloat(string name) => Get(Id(name));
    public bool GetBool(string name) => Get(Id(name)) != 0;

    void Set(int id, float value)
    {
        // The game may set parameters that a controller doesn't have.
        if (Prepare() && Controller!.IndexOf(id) is >= 0 and var i) parameters[i] = value;
    }

    float Get(int id) => Prepare() && Controller!.IndexOf(id) is >= 0 and var i ? parameters[i] : 0;

    // ------------------------------------------------------------------ initialisation

    bool Prepare()
    {
        if (rig != null) return true;
        if (Controller == null || Owner.IsPrototype) return false;
        var known = rigs.GetOrCreateValue((object?)Clips ?? Controller);
        if (!known.TryGetValue(Controller, out rig)) known[Controller] = rig = new(Controller, Clips);
        body = new(Owner, rig.Clips);
        body.Bind();
        blendFrom = new float[body.Count];
        isMoved = new bool[body.Count];
        parameters = new float[Controller.Parameters.Count];
        behaviours = [.. Controller.States.Select(s => s.Behaviours.Select(Cloner.CopyRecord).ToArray())];
        ResetParameters();
        return true;
    }

    void ResetParameters()
    {
        for (int i = 0; i < parameters.Length; i++) parameters[i] = Controller!.Parameters[i].Value;
    }

    /// <summary>Looks up all parts again and restarts in the first state.</summary>
    public void Rebind()
    {
        if (rig != null) RestoreRest();
        rig = null;
        if (Prepare() && IsActiveAndEnabled) EnterFirst();
    }

    protected internal override void OnEnabled()
    {
        if (!Prepare() || activity == Owner.Activity) return;
        if (activity >= 0)
        {
            ResetParameters();
            RestoreRest();
        }
        activity = Owner.Activity;
        EnterFirst();
    }

    void EnterFirst()
    {
        (state, changedIn) = (0, 0);
        Enter(0, 0);
        Show();
    }

    void RestoreRest()
    {
        for (int i = 0; i < isMoved.Length; i++)
            if (isMoved[i])
            {
                body[i]!.Value = body.RestOf(i);
                isMoved[i] = false;
            }
    }

    // ------------------------------------------------------------------ every frame

    void IAnimated.Advance(float seconds)
    {
        if (rig == null) return;
        var clip = rig.ByState[state];
        bool wrapped = startedIn != Time.Frame && Move(seconds * Speed, clip?.Length ?? 0, clip is { Loop: true });
        Show();
        if (clip != null)
        {
            float before = seen;
            seen = time;
            body.SendEvents(clip, before, time, wrapped);
        }
        bool changed = false;
        for (int i = 0; i < MostChanges && isEnabledNow && TryChange(); i++) changed = true;
        if (changed) Show();
    }

    /// <summary>Returns whether a looping clip has started over.</summary>
    bool Move(float seconds, float length, bool loops)
    {
        blendTime += seconds;
        var now = Controller!.States[state];
        time += seconds * (now.SpeedParameter >= 0 ? parameters[now.SpeedParameter] : now.FixedSpeed);
        if (time < length) return false;
        hasRun = true;
        time = loops ? time % length : length;
        return loops;
    }

    bool TryChange()
    {
        foreach (var go in Controller!.States[state].Transitions)
            if (TryTake(go)) return true;
        foreach (var any in Controller.FromAny)
            if ((any.To != state || any.Restart) && TryTake(any)) return true;
        return false;
    }

    bool TryTake(AnimatorTransition go)
    {
        if (go.AtEnd && !hasRun) return false;
        foreach (var condition in go.Conditions)
            if (!condition.Holds(parameters)) return false;
        foreach (var condition in go.Conditions)
            if (Controller!.Parameters[condition.Parameter] is TriggerParameter) parameters[condition.Parameter] = 0;

        foreach (var b in behaviours[state]) Guard(b, static (b, a, s) => b.OnExit(a, s));
        for (int i = 0; i < blendFrom.Length; i++) blendFrom[i] = body[i]?.Value ?? 0;
        (changedIn, isReturning) = (Time.Frame, true);
        Enter(go.To, go.Blend);
        return true;
    }

    void Enter(int to, float blend)
    {
        (state, time, seen, hasRun, blendTime, blendLength, startedIn) = (to, 0, -1, false, 0, blend, Time.Frame);
        foreach (var b in behaviours[to]) Guard(b, static (b, a, s) => b.OnEnter(a, s));
    }

    void Guard(AnimatorBehaviour b, Action<AnimatorBehaviour, Animator, AnimatorState> hook)
    {
        try { hook(b, this, Controller!.States[state]); }
        catch (Exception e) { Diagnostics.Exception(e, this); }
    }

    void Show()
    {
        bool blends = blendTime < blendLength;
        float share = blends ? blendTime / blendLength : 1;
        if (rig!.ByState[state] is { } clip)
        {
            var tracks = rig.Clips.TracksOf(clip);
            for (int i = 0; i < tracks.Length; i++) Show(tracks[i].Slot, body.ValueOf(clip.Tracks[i], tracks[i], time));
        }
        if (!isReturning) return;
        bool[] driven = rig.Drives[state];
        for (int i = 0; i < isMoved.Length; i++)
            if (isMoved[i] && !driven[i])
            {
                Show(i, body.RestOf(i));
                isMoved[i] = blends;
            }
        isReturning = blends;

        void Show(int slot, float value)
        {
            if (body[slot] is not { } target) return;
            if (blends && !target.IsStepped)
            {
                float way = value - blendFrom[slot];
                // Takes the shorter way round, as a small turn across 0° must not become a full one.
                if (target.IsAngle) way = MathF.IEEERemainder(way, 360);
                value = blendFrom[slot] + way * share;
            }
            target.Value = value;
            isMoved[slot] = true;
        }
    }
}
