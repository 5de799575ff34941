using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Debug;

public enum DebugLoggerTags { Debug_Panel = 0 }

/// <summary>A line of the page with the system information.</summary>
/// <param name="IsPrivate">Whether the value must not be included in reports that leave the device.</param>
public sealed record DebugInfoEntry(string Name, Func<object?> Value, bool IsPrivate);

/// <summary>An entry has no effect in the current situation. This is not an error, so only the panel reports it.</summary>
sealed class NotNowException(string message) : Exception(message);

/// <summary>
/// The entries of the debug panel, which come and go with their containers, and those pinned beside the running game. <see cref="DebugPanelView"/>
/// draws them. The panel and everything it holds survive reloads of the game.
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

    /// <summary>For scripts and pages, which aren't created by a container. Everything else that lives as long as the process is reached through it.</summary>
    public static DebugPanel Instance { get; private set; } = new();

    internal DebugCustomHandler Handler { get; }

    /// <summary>Created on first access, as its pages access this panel.</summary>
    internal DebugOptions Root => field ??= new();

    /// <summary>The view that draws this panel; null before the first scene.</summary>
    internal DebugPanelView? View { get; set; }

    public bool IsVisible { get; private set; }

    /// <summary>The entries shown at present, in the order in which they were added.</summary>
    public IReadOnlyList<DebugEntry> Options => options;

    /// <summary>Entries pinned by hand come first.</summary>
    public IEnumerable<DebugEntry> Pinned => pinnedByHand.Concat(pinned.OrderBy(p => p.Order).Select(p => p.Entry)).Distinct();

    public Dictionary<string, List<DebugInfoEntry>> SystemInfo { get; } = [];

    /// <summary>The result of the last entry used.</summary>
    public string Status { get; private set; } = "";
    public bool HasFailed { get; private set; }

    /// <summary>Increased by each change of what is shown.</summary>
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

    /// <summary>Whether the container's page is open or not.</summary>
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

    /// <summary>Runs an entry. A failure is reported in the panel and in the log, and has no further effect.</summary>
    /// <param name="how">Null to run the entry as a tap would.</param>
    /// <returns>Whether the entry succeeded.</returns>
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

    /// <summary>For entries that have only asked a question so far.</summary>
    internal void TellOutcome(string text) => outcome = text;

    internal bool Set(DebugValueEntry entry, string text) => Run(entry, () =>
    {
        if (!entry.TrySet(text))
            throw new FormatException($"'{text}' is not a valid value.");
    });

    /// <summary>Every entry of every page, open or not.</summary>
    internal IEnumerable<(string Menu, DebugEntry Entry)> All =>
        from page in Root.Containers
        from entry in EntriesOf(page.Container).Concat(Handler.AdditionalEntriesOf(page.Container))
        select (page.Menu.Name, entry);

    /// <summary>Runs an entry for a script. If several entries have the same name, the category before it distinguishes them: "Room/Upgrade Garrison".</summary>
    /// <param name="text">"Amount = 500" sets a value.</param>
    /// <returns>The error; null if there was none.</returns>
    public string? Press(string text)
    {
        string[] parts = text.Split(" = ", 2);
        var entry = All.Select(e => e.Entry).FirstOrDefault(e => e.Name == parts[0] || $"{e.Category}/{e.Name}" == parts[0]);
        if (entry is null)
        {
            var words = parts[0].Split(' ');
            string[] similar = [.. All.Select(e => e.Entry.Name).Distinct().Where(name => words.Any(word => name.Contains(word, StringComparison.OrdinalIgnoreCase)))];
            return "the debug panel has no such entry" + (similar.Length > 0 ? $"; similar ones: {string.Join(", ", similar)}" : "");
        }

        var field = entry as DebugValueEntry;
        if ((field is null) != (parts.Length == 1))
            return field is null ? "this entry is a button and accepts no value" : "this entry requires a value, as in 'Amount = 500'";
        return (field is null ? Run(entry) : Set(field, parts[1])) ? null : Status;
    }

    void Change(Action change)
    {
        change();
        Version++;
    }
}
