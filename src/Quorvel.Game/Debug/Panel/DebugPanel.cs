using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Debug;

public enum DebugLoggerTags { Debug_Panel = 0 }

/// <summary>Reads a line of the page that tells about the machine.</summary>
/// <param name="IsPrivate">Not for reports that leave the device.</param>
public sealed record DebugInfoEntry(string Name, Func<object?> Value, bool IsPrivate);

/// <summary>An entry has nothing to work on here. That is no fault: only the panel says so.</summary>
sealed class NotNowException(string message) : Exception(message);

/// <summary>
/// What the debug panel holds: entries that come and go with their containers, and those pinned beside the running game. How it looks is the
/// business of <see cref="DebugPanelView"/>. It outlives reloads of the game, with everything that belongs to it.
/// </summary>
public sealed class DebugPanel
{
    readonly Dictionary<Type, DebugCustomOptions> pages = [];
    readonly Dictionary<DebugCustomOptions, List<DebugEntry>> containers = [];
    readonly List<DebugEntry> options = [];
    readonly List<(DebugEntry Entry, int Order)> pinned = [];
    readonly List<DebugEntry> pinnedByHand = [];
    string outcome = "";

    DebugPanel() => Handler = new(this);

    /// <summary>The one way in for whoever no container makes: scripts and the pages. All else that lives as long as the process hangs on it.</summary>
    public static DebugPanel Instance { get; private set; } = new();

    internal DebugCustomHandler Handler { get; }

    /// <summary>Made when somebody asks: its pages look for this panel.</summary>
    internal DebugOptions Root => field ??= new();

    /// <summary>The one that draws all this; null before the first scene.</summary>
    internal DebugPanelView? View { get; set; }

    public bool IsVisible { get; private set; }

    /// <summary>What can be seen now, in the order in which it came.</summary>
    public IReadOnlyList<DebugEntry> Options => options;

    /// <summary>First what somebody has pinned himself.</summary>
    public IEnumerable<DebugEntry> Pinned => pinnedByHand.Concat(pinned.OrderBy(p => p.Order).Select(p => p.Entry)).Distinct();

    public Dictionary<string, List<DebugInfoEntry>> SystemInfo { get; } = [];

    /// <summary>How the last entry ended.</summary>
    public string Status { get; private set; } = "";
    public bool HasFailed { get; private set; }

    /// <summary>Grows with every change of what can be seen.</summary>
    internal int Version { get; private set; }

    [OnEngineStart]
    internal static void Renew() => Instance = new();

    internal T Page<T>() where T : DebugCustomOptions, new()
    {
        if (!pages.TryGetValue(typeof(T), out var page))
            pages[typeof(T)] = page = new T();
        return (T)page;
    }

    public void Show() => Change(() => IsVisible = true);
    public void Hide() => Change(() => IsVisible = false);

    public void Register(DebugCustomOptions container) => Change(() =>
    {
        if (!containers.TryGetValue(container, out var entries))
            containers[container] = entries = DebugEntry.Read(container);
        options.AddRange(entries);
    });

    public void Unregister(DebugCustomOptions container) => Change(() =>
    {
        if (containers.TryGetValue(container, out var entries))
            options.RemoveAll(entries.Contains);
    });

    /// <summary>Whether its page is open or not.</summary>
    internal IReadOnlyList<DebugEntry> EntriesOf(DebugCustomOptions container) =>
        containers.TryGetValue(container, out var entries) ? entries : containers[container] = DebugEntry.Read(container);

    public void Add(IEnumerable<DebugEntry> entries) => Change(() => options.AddRange(entries));
    public void Remove(IEnumerable<DebugEntry> entries) => Change(() => options.RemoveAll(entries.Contains));

    public void Pin(DebugEntry entry, int order) => Change(() =>
    {
        if (!pinned.Exists(p => p.Entry == entry))
            pinned.Add((entry, order));
    });

    public void UnpinAll() => Change(pinned.Clear);

    internal void TogglePinByHand(DebugEntry entry) => Change(() =>
    {
        if (!pinnedByHand.Remove(entry))
            pinnedByHand.Add(entry);
    });

    /// <summary>An entry that fails says so in the panel and in the log; everything else goes on.</summary>
    /// <param name="how">null: as a tap would.</param>
    /// <returns>Whether it did what it should.</returns>
    internal bool Run(DebugEntry entry, Action? how = null)
    {
        try
        {
            outcome = "done";
            (how ?? (entry as DebugCustomEntryDefinition)?.Callback)?.Invoke();
            (Status, HasFailed) = ($"{entry.Name}: {outcome}", false);
        }
        catch (NotNowException e)
        {
            (Status, HasFailed) = ($"{entry.Name}: {e.Message}", true);
        }
        catch (Exception e)
        {
            (Status, HasFailed) = ($"{entry.Name}: {e.Message}", true);
            CoreLogger.Exception(DebugLoggerTags.Debug_Panel, e);
        }
        Version++;
        return !HasFailed;
    }

    /// <summary>For an entry that has only asked, and done nothing yet.</summary>
    internal void TellOutcome(string text) => outcome = text;

    internal bool Set(DebugValueEntry entry, string text) => Run(entry, () =>
    {
        if (!entry.TrySet(text))
            throw new FormatException($"'{text}' is no value for it.");
    });

    /// <summary>Every entry of every page, open or not.</summary>
    internal IEnumerable<(string Menu, DebugEntry Entry)> All =>
        from page in Root.Containers
        from entry in EntriesOf(page.Container).Concat(Handler.AdditionalEntriesOf(page.Container))
        select (page.Menu.Name, entry);

    /// <summary>What scripts press. Where two entries have one name, the category before it tells them apart: "Room/Upgrade Garrison".</summary>
    /// <param name="text">"Amount = 500" sets a value.</param>
    /// <returns>What went wrong; null: nothing.</returns>
    public string? Press(string text)
    {
        string[] parts = text.Split(" = ", 2);
        var entry = All.Select(e => e.Entry).FirstOrDefault(e => e.Name == parts[0] || $"{e.Category}/{e.Name}" == parts[0]);
        if (entry is null)
            return "the debug panel has no such entry";
        return (entry is DebugValueEntry value && parts.Length == 2 ? Set(value, parts[1]) : Run(entry)) ? null : Status;
    }

    void Change(Action change)
    {
        change();
        Version++;
    }
}
