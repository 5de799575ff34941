using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;

namespace Quorvel.Debug;

/// <summary>A container of entries for the debug panel: its public members with a <see cref="DebugEntryAttribute"/>.</summary>
public abstract class DebugCustomOptions
{
    /// <summary>The services of the active scene. They are disposed with it, so containers must not store them.</summary>
    protected static Container AppContext => DebugOptions.Container;

    protected static T Get<T>() where T : class => AppContext.Resolve<T>();

    protected static void Publish<T>(T message) where T : class, IMessage => Get<IMessageHubService>().Publish(message);

    /// <summary>Lets a game server do the same on its side. Without a server, nothing is sent, and the local change is all.</summary>
    protected static void TellServer(string cheat, params (string Name, object Value)[] parameters) => TellServer(cheat, null, parameters);

    protected static void TellServer(string cheat, Action? onSuccess, params (string Name, object Value)[] parameters) =>
        Get<ICheatService>().Execute(cheat, parameters.ToDictionary(p => p.Name, p => p.Value), onSuccess);

    protected static void GainResource(string id, int amount, bool tell = true)
    {
        Get<IResourceService>().ModifyResource(id, amount, publishResourceUpdatedMessage: true, ResourceUpdateSource.Cheat);
        if (tell)
            TellServer("resource", ("definition-id", id), ("amount", amount));
    }

    /// <summary>Adds a button for each choice. Pressing one of them removes them all.</summary>
    protected void OfferOnce(string category, IEnumerable<string> choices, Action<string> choose)
    {
        List<DebugCustomEntryDefinition> entries = [];
        entries.AddRange(choices.Select((choice, i) => new DebugCustomEntryDefinition(choice, category, i, () =>
        {
            choose(choice);
            DebugCustomHandler.Instance.RemoveCustomEntries(entries);
        })));
        DebugCustomHandler.Instance.SetAdditionalEntries(this, entries);
        DebugPanel.Instance.TellOutcome("choose above");
    }

    /// <summary>Entries that differ only in a word or two, in addition to those declared as members.</summary>
    protected internal virtual IEnumerable<DebugEntry> Series => [];

    /// <summary>Called when the menus are loaded: at every start, whichever page is open.</summary>
    public virtual bool OnLoaded() => true;
    public virtual bool OnUnloaded() => true;
}

public abstract class DebugCustomOptions<T> : DebugCustomOptions where T : DebugCustomOptions<T>, new()
{
    /// <summary>The only instance. Its values survive a reload of the game, but not the end of the process.</summary>
    public static T Instance => DebugPanel.Instance.Page<T>();
}
