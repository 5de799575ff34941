using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Graphics;

namespace Quorvel.Tutorials;

/// <summary>
/// Makes an object known to the tutorials: its own, or another one of its view. That must carry both the button and the picture that catches
/// the touch.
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

    /// <summary>Objects that are not shown yet are known, too: tutorials wait for them to appear.</summary>
    [Inject]
    internal void Inject(ITutorialSceneObjectRegistry registry, IMessageHubService messageHub)
    {
        (this.registry, hub) = (registry, messageHub);
        if (key.Length > 0)
            Register(key, group);
    }

    /// <summary>For rows and tiles, which get their key with their content.</summary>
    public void Register(string newKey, string newGroup = "")
    {
        UpdateRegistry(newKey, newGroup);
        hub?.Publish(new TutorialMessages.TutorialUiSceneObjectCreatedMessage(Target, group, key));
    }

    /// <summary>Tells nobody.</summary>
    public void UpdateRegistry(string newKey, string newGroup)
    {
        registry?.RemoveUiElement(key, group, Target);
        (key, group) = (newKey, newGroup);
        if (key.Length > 0 || group.Length > 0)
            registry?.AddUiElement(key, group, Target);
    }

    protected override void OnDestroyed() => registry?.RemoveUiElement(key, group, Target);
}
