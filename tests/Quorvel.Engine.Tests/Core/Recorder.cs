namespace Quorvel.Engine.Tests;

/// <summary>Records its hooks as "name.Hook"; tests can add an action to each.</summary>
class Recorder : Component
{
    internal static readonly List<string> Seen = [];

    /// <summary>Actions to run in hooks, by name: "Enabled".</summary>
    internal readonly Dictionary<string, Action> On = [];

    internal static string[] Take()
    {
        string[] taken = [.. Seen];
        Seen.Clear();
        return taken;
    }

    void Note(string hook)
    {
        Seen.Add($"{Name}.{hook}");
        if (On.TryGetValue(hook, out var act)) act();
    }

    protected internal override void OnCreated() => Note("Created");
    protected internal override void OnEnabled() => Note("Enabled");
    protected internal override void OnStart() => Note("Start");
    protected internal override void OnUpdate(float dt) => Note("Update");
    protected internal override void OnLateUpdate(float dt) => Note("Late");
    protected internal override void OnDisabled() => Note("Disabled");
    protected internal override void OnDestroyed() => Note(IsCreated ? "Destroyed" : "Destroyed unborn");
}
