namespace Quorvel.Engine;

/// <summary>The members that a group of clips drives, each listed once. Objects with the same clips share it.</summary>
sealed class ClipRig
{
    readonly Dictionary<(string Path, string Member), int> slots = [];
    readonly Dictionary<Clip, (int Slot, int FirstSprite)[]> tracks = [];

    internal List<(string Path, string Member)> Slots { get; } = [];
    internal List<Sprite> Sprites { get; } = [];

    /// <summary>For each track: its member's index in <see cref="Slots"/>, and the number of its first sprite, counted from 1; 0: no sprites.</summary>
    internal (int Slot, int FirstSprite)[] TracksOf(Clip clip)
    {
        if (tracks.TryGetValue(clip, out var known)) return known;
        return tracks[clip] = [.. clip.Tracks.Select(track =>
        {
            var key = (track.Path, track.Member);
            if (!slots.TryGetValue(key, out int slot))
            {
                slots[key] = slot = Slots.Count;
                Slots.Add(key);
            }
            int first = track.Sprites.Length > 0 ? Sprites.Count + 1 : 0;
            Sprites.AddRange(track.Sprites);
            return (slot, first);
        })];
    }
}

/// <summary>An object animated by the clips of a rig.</summary>
sealed class RiggedObject(SceneObject root, ClipRig rig)
{
    static readonly HashSet<(string, string, string)> warned = [];

    ClipTarget?[] targets = [];
    float[] rest = [];

    internal int Count => targets.Length;

    /// <summary>The member's value before any clip ran.</summary>
    internal float RestOf(int slot) => rest[slot];
    internal ClipTarget? this[int slot] => targets[slot];

    /// <summary>Finds the members that clips drive. Call it again when clips have been added to the rig.</summary>
    internal void Bind()
    {
        int known = targets.Length;
        Array.Resize(ref targets, rig.Slots.Count);
        Array.Resize(ref rest, rig.Slots.Count);
        for (int i = known; i < targets.Length; i++)
        {
            var (path, member) = rig.Slots[i];
            var o = path.Length == 0 ? root : root.Transform.Find(path)?.Owner;
            if (o != null && ClipTarget.Find(o, member, rig.Sprites) is { } found) (targets[i], rest[i]) = (found, found.Value);
            else if (warned.Add((root.Name, path, member)))
                Diagnostics.Warning($"A clip animates '{(o == null ? path : member)}', which '{(o ?? root).Path}' does not have.", root);
        }
    }

    /// <summary>The value of a track at the given time.</summary>
    internal float ValueOf(ClipTrack track, (int Slot, int FirstSprite) to, float time)
    {
        float value = track.Keys.Evaluate(time) + to.FirstSprite;
        return track.Relative ? value + rest[to.Slot] : value;
    }

    internal void Show(Clip clip, float time)
    {
        var to = rig.TracksOf(clip);
        for (int i = 0; i < to.Length; i++)
            if (targets[to[i].Slot] is { } target) target.Value = ValueOf(clip.Tracks[i], to[i], time);
    }

    internal void ShowRest()
    {
        for (int i = 0; i < targets.Length; i++) targets[i]?.Value = rest[i];
    }

    /// <summary>Sends the events in (from, to]. If a looping clip has started over, these are the ones up to its end and then those from its start.</summary>
    internal void SendEvents(Clip clip, float from, float to, bool wrapped)
    {
        if (clip.Events.Count == 0) return;
        if (wrapped)
        {
            SendEvents(clip, from, clip.Length, false);
            from = -1;
        }
        foreach (var e in clip.Events)
            if (e.At > from && e.At <= to) AuthoredMethod.Call(root, e.Call, e.Arg);
    }

    [OnEngineStart]
    internal static void Reset() => warned.Clear();
}
