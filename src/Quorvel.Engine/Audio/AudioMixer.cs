namespace Quorvel.Engine;

/// <summary>A tree of groups for sounds. The volume of a group also applies to the groups below it.</summary>
public sealed class AudioMixer : ConfigAsset, IAfterAuthored
{
    [Authored] List<AudioMixerGroup> groups = [];

    void IAfterAuthored.OnAuthored()
    {
        foreach (var g in groups)
            g.Parent = groups.Find(p => g.Path.LastIndexOf('/') == p.Path.Length && g.Path.StartsWith(p.Path, StringComparison.Ordinal));
    }

    /// <summary>All groups whose path contains this text.</summary>
    public IReadOnlyList<AudioMixerGroup> FindGroups(string part) => groups.FindAll(g => g.Path.Contains(part, StringComparison.Ordinal));

    /// <summary>Gets the volume of a group in decibels. The name is the group's, followed by "Volume".</summary>
    public bool TryGet(string name, out float decibels)
    {
        var group = Exposed(name);
        decibels = group?.Decibels ?? 0;
        return group != null;
    }

    public bool Set(string name, float decibels)
    {
        if (Exposed(name) is not { } group) return false;
        group.Decibels = decibels;
        return true;
    }

    AudioMixerGroup? Exposed(string name)
    {
        foreach (var g in groups)
            if (g.Exposed == name) return g;
        return null;
    }
}

[AuthoredType]
public sealed class AudioMixerGroup
{
    const float Silence = -80;

    [Authored] string path = "";
    [Authored] float volume;
    string? name, exposed;

    /// <summary>"Master/Music"</summary>
    public string Path => path;
    public string Name => name ??= path[(path.LastIndexOf('/') + 1)..];
    internal string Exposed => exposed ??= Name + "Volume";
    public float Decibels { get => volume; set => volume = value; }
    internal AudioMixerGroup? Parent { get; set; }

    /// <summary>The volume as a linear factor, including all groups above.</summary>
    internal float Loudness => volume <= Silence ? 0 : MathF.Pow(10, volume / 20) * (Parent?.Loudness ?? 1);
}
