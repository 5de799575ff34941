using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Graphics;

namespace Quorvel.Tutorials;

/// <summary>
/// Registers an object with the tutorials: its own, or another one of its view. The registered object must have both the button and the graphic
/// that receives touches.
/// </summary>
public sealed class TutorialSceneObject : ShinySceneObject
{
    [Authored] string key = "";
    [Authored] string group = "";
    [Authored] readonly SceneObject? target;

    ITutorialSceneObjectRegistry? registry;
    IMessageHubService? hub;

    public string Key => key;
    public string Group => group;
    SceneObject Target => target ?? Owner;

    /// <summary>Registers objects that are not active yet as well: tutorials wait for them to appear.</summary>
    [Inject]
    internal void Inject(ITutorialSceneObjectRegistry registry, IMessageHubService messageHub)
    {
        (this.registry, hub) = (registry, messageHub);
        if (key.Length > 0)
            Register(key, group);
    }

    /// <summary>For rows and tiles, whose keys depend on their content.</summary>
    public void Register(string newKey, string newGroup = "")
    {
        UpdateRegistry(newKey, newGroup);
        hub?.Publish(new TutorialMessages.TutorialUiSceneObjectCreatedMessage(Target, group, key));
    }

    /// <summary>Like <see cref="Register"/>, but publishes no message.</summary>
    public void UpdateRegistry(string newKey, string newGroup)
    {
        registry?.RemoveUiElement(key, group, Target);
        (key, group) = (newKey, newGroup);
        if (key.Length > 0 || group.Length > 0)
            registry?.AddUiElement(key, group, Target);
    }

    protected override void OnDestroyed() => registry?.RemoveUiElement(key, group, Target);
}
