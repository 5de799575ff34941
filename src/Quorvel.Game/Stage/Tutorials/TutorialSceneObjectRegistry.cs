using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Tutorials;

/// <summary>Finds the objects that tutorials point at, show, hide or open to the player's finger.</summary>
public interface ITutorialSceneObjectRegistry
{
    /// <summary>A later object takes the key of an earlier one.</summary>
    void AddUiElement(string key, string group, SceneObject sceneObject);

    /// <summary>Whatever stands under the key.</summary>
    void RemoveUiElement(string key, string group);

    /// <summary>Only this object: the key may have passed to another one.</summary>
    void RemoveUiElement(string key, string group, SceneObject sceneObject);

    SceneObject? GetUiElement(string? key);
    string? GetUiElementKey(SceneObject sceneObject);
    IReadOnlyList<SceneObject>? GetUiGroupElements(string group);
    IReadOnlyDictionary<string, SceneObject> GetAllUiElements();
}

sealed class TutorialSceneObjectRegistry(IMessageHubService messageHub) : ITutorialSceneObjectRegistry, IInitializable, IDisposable
{
    readonly Dictionary<string, SceneObject> registeredSceneObjects = [];
    readonly Dictionary<string, List<SceneObject>> registeredGroups = [];

    public void Initialize() => messageHub.Subscribe<ApplicationMessages.OnReload>(_ => Clear(), this);
    public void Dispose() => messageHub.UnsubscribeAll(this);

    public void AddUiElement(string key, string group, SceneObject sceneObject)
    {
        registeredSceneObjects[key] = sceneObject;
        if (group.Length == 0)
            return;
        if (!registeredGroups.TryGetValue(group, out var members))
            registeredGroups[group] = members = [];
        members.Add(sceneObject);
    }

    public void RemoveUiElement(string key, string group)
    {
        if (registeredSceneObjects.TryGetValue(key, out var sceneObject))
            RemoveUiElement(key, group, sceneObject);
    }

    public void RemoveUiElement(string key, string group, SceneObject sceneObject)
    {
        if (registeredSceneObjects.GetValueOrDefault(key) == sceneObject)
            registeredSceneObjects.Remove(key);
        registeredGroups.GetValueOrDefault(group)?.Remove(sceneObject);
    }

    public SceneObject? GetUiElement(string? key) => key is null ? null : registeredSceneObjects.GetValueOrDefault(key).Alive();

    public string? GetUiElementKey(SceneObject sceneObject)
    {
        foreach (var (key, registered) in registeredSceneObjects)
            if (registered == sceneObject)
                return key;
        return null;
    }

    public IReadOnlyList<SceneObject>? GetUiGroupElements(string group)
    {
        var members = registeredGroups.GetValueOrDefault(group);
        members?.RemoveAll(member => !member.IsAlive());
        return members;
    }

    public IReadOnlyDictionary<string, SceneObject> GetAllUiElements() => registeredSceneObjects;

    void Clear()
    {
        registeredSceneObjects.Clear();
        registeredGroups.Clear();
    }
}
