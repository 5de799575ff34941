namespace Quorvel.Engine;

/// <summary>Animates members of an object and its descendants.</summary>
/// <example><code>
/// &lt;Clip name="shoot" length="0.35"&gt;
///   &lt;Track path="Turn/Aim" member="scale.x" keys="0:1 0.1:0.8 0.35:1"/&gt; &lt;Event at="0.1" call="OnShot"/&gt;
/// &lt;/Clip&gt;
/// </code></example>
public sealed class Clip : ConfigAsset, IAfterAuthored
{
    /// <summary>In seconds; by default, up to the last key or event.</summary>
    [Authored] public float Length { get; private set; }
    [Authored] public bool Loop { get; private set; }
    [Authored, AuthoredContent] internal List<ClipTrack> Tracks { get; private set; } = [];

    /// <summary>In order of time.</summary>
    [Authored, AuthoredContent] internal List<ClipEvent> Events { get; private set; } = [];

    void IAfterAuthored.OnAuthored()
    {
        Events = [.. Events.OrderBy(e => e.At)];
        if (Length <= 0) Length = Tracks.Select(t => t.Keys.LastTime).Concat(Events.Select(e => e.At)).DefaultIfEmpty(0).Max();
        if (Loop && Length <= 0) throw new FormatException($"'{Name}' cannot loop, because it has no length.");
    }
}

[AuthoredType("Track")]
sealed class ClipTrack
{
    /// <summary>Relative to the player's object; empty: the object itself.</summary>
    [Authored] internal string Path = "";

    /// <summary>"pos.x", "alpha", "Image.fillAmount": see <see cref="ClipTarget"/>.</summary>
    [Authored] internal string Member = "";
    [Authored] internal Curve Keys = Curve.Constant(0);

    /// <summary>Whether the keys are added to the member's initial value.</summary>
    [Authored] internal bool Relative;

    /// <summary>The sprites that the numbers of a "sprite" track refer to.</summary>
    [Authored] internal Sprite[] Sprites = [];
}

[AuthoredType("Event")]
sealed class ClipEvent
{
    [Authored] internal float At;

    /// <summary>An authored action of the player's object.</summary>
    [Authored] internal string Call = "";
    [Authored] internal object? Arg;
}

/// <summary>The clips of one figure.</summary>
public sealed class ClipSet : ConfigAsset
{
    [Authored, AuthoredContent] List<Clip> clips = [];

    public Clip? Find(string name) => clips.Find(c => c.Name == name);
}
