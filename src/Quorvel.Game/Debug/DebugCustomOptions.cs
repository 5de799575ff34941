using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;

namespace Quorvel.Debug;

/// <summary>Public members with a <see cref="DebugEntryAttribute"/> are entries of the debug panel.</summary>
public abstract class DebugCustomOptions
{
    /// <summary>The services of the scene that is played now. They come and go with it, so no page keeps one.</summary>
    protected static Container AppContext => DebugOptions.Container;

    protected static T Get<T>() where T : class => AppContext.Resolve<T>();

    protected static void Publish<T>(T message) where T : class, IMessage => Get<IMessageHubService>().Publish(message);

    /// <summary>A game server would do the same on its side. Without one nothing is sent, and what was done here is all.</summary>
    protected static void TellServer(string cheat, params (string Name, object Value)[] parameters) => TellServer(cheat, null, parameters);

    protected static void TellServer(string cheat, Action? onSuccess, params (string Name, object Value)[] parameters) =>
        Get<ICheatService>().Execute(cheat, parameters.ToDictionary(p => p.Name, p => p.Value), onSuccess);

    protected static void GainResource(string id, int amount, bool tell = true)
    {
        Get<IResourceService>().ModifyResource(id, amount, publishResourceUpdatedMessage: true, ResourceUpdateSource.Cheat);
        if (tell)
            TellServer("resource", ("definition-id", id), ("amount", amount));
    }

    /// <summary>Adds a button for each choice. The first one that is pressed takes them all away again.</summary>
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

    /// <summary>Entries that differ in a word or two only, beside the members.</summary>
    protected internal virtual IEnumerable<DebugEntry> Series => [];

    /// <summary>When the menus are loaded: at every start, whichever page is open.</summary>
    public virtual bool OnLoaded() => true;
    public virtual bool OnUnloaded() => true;
}

public abstract class DebugCustomOptions<T> : DebugCustomOptions where T : DebugCustomOptions<T>, new()
{
    /// <summary>The one page of this kind. Values set in it outlive a reload of the game, not the process.</summary>
    public static T Instance => DebugPanel.Instance.Page<T>();
}
