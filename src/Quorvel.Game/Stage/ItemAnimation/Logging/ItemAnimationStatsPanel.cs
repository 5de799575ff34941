using System.Globalization;
using System.Text;
using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>An overlay with performance figures and the pool's active and pooled objects, updated once a second.</summary>
sealed class ItemAnimationStatsPanel : Component
{
    /// <summary>The number of updates for which the low-memory notice stays visible.</summary>
    const int LowMemDuration = 3;
    const float MiB = 1048576;

    static readonly StringBuilder text = new(1000);

    int lowMem, frames;
    float seconds;

    [Authored] Text headerText = null!;
    [Authored] Button extendButton = null!;

    /// <summary>Stops updating the object lists, so that they can be read.</summary>
    [Authored] Toggle lockUpdateExtendedPanel = null!;
    [Authored] SceneObject extendedPanel = null!, lowMemoryPanel = null!;
    [Authored] Text activeObjectsExtended = null!, pooledObjectsExtended = null!;

    public bool Extended => extendedPanel.ActiveSelf;

    protected override void OnStart()
    {
        extendedPanel.SetActive(false);
        extendButton.OnClick.Add(() => extendedPanel.SetActive(!Extended));
    }

    protected override void OnEnabled()
    {
        lowMemoryPanel.SetActive(false);
        App.LowMemory += NoticeLowMemory;
    }

    protected override void OnDisabled() => App.LowMemory -= NoticeLowMemory;

    void NoticeLowMemory() => lowMem = LowMemDuration;

    protected override void OnUpdate(float dt)
    {
        frames++;
        seconds += Time.UnscaledDelta;
        if (seconds < 1) return;
        DisplayStats();
        (frames, seconds) = (0, 0);
    }

    void DisplayStats()
    {
        lowMemoryPanel.SetActive(lowMem > 0);
        if (lowMem > 0) lowMem--;

        var pool = ItemAnimationObjectPool.Instance;
        var (update, get, release) = (
            Milliseconds(ItemAnimationProfiler.Update_Name), Milliseconds(ItemAnimationProfiler.PoolGet_Name), Milliseconds(ItemAnimationProfiler.PoolRelease_Name));
        text.Clear();
        Add("FPS:{0,-3} ", MathF.Round(frames / seconds));
        Add("FRA:{0,-4:0.00}ms ", Diagnostics.Counter("Frame"));
        Add("DRA:{0,-4:0.00}ms ", Diagnostics.Counter("Drawing"));
        Add("PRT:{0,-4:0.00}ms ", Diagnostics.Counter("Particles"));
        Add("ANI:{0,-4:0.00}ms \n", Diagnostics.Counter("Animation"));
        Add("UPD:{0,-4:0.00}ms ", update);
        Add("GET:{0,-4:0.00}ms ", get);
        Add("REL:{0,-4:0.00}ms ", release);
        Add("SUM:{0,-4:0.00}ms \n", update + get + release);
        Add("GC:{0,-4:0.0}MB ", Diagnostics.AllocatedBytes / MiB);
        Add("SYS:{0,-4:0,0}MB ", Diagnostics.ReservedBytes / MiB);
        Add("DC:{0,-3} ", Diagnostics.Counter("DrawCalls"));
        // Each batch is drawn by a single call.
        Add("BAT:{0,-3} \n", Diagnostics.Counter("DrawCalls"));
        Add("ACTIVE:{0,-4} ", pool.ActiveObjectCount);
        Add("POOLED:{0,-4} ", pool.PooledObjectCount);
        Add("TOTAL:{0,-4} ", pool.ActiveObjectCount + pool.PooledObjectCount);
        headerText.Content = text.ToString();

        if (!Extended || lockUpdateExtendedPanel.IsOn) return;
        activeObjectsExtended.Content = GetObjectsString("Active Game Objects:", pool.ActiveObjects);
        pooledObjectsExtended.Content = GetObjectsString("Pooled Game Objects:", pool.PooledObjects);

        // The counter doesn't exist until its code has run.
        static double Milliseconds(string counter) => Diagnostics.Counter(counter) ?? 0;
        static void Add(string format, object? value) => text.AppendFormat(CultureInfo.InvariantCulture, format, value ?? "n/a");
    }

    /// <summary>Lists each name once, with the count if there are several.</summary>
    internal static string GetObjectsString(string headline, List<SceneObject> objects)
    {
        var names = objects.CountBy(static o => o.Name)
            .Select(static n => n.Value > 1 ? string.Create(CultureInfo.InvariantCulture, $"{n.Key}({n.Value})") : n.Key)
            .Order(StringComparer.Ordinal);
        text.Clear().Append("<i><u>").Append(headline).Append("</u></i>\n");
        foreach (string name in names) text.Append(name).Append('\n');
        return text.ToString();
    }
}
