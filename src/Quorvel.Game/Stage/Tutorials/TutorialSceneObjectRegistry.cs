using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Tutorials;

/// <summary>Finds the objects that tutorials point at, show, hide or make usable.</summary>
public interface ITutorialSceneObjectRegistry
{
    /// <summary>Replaces an object registered earlier under the same key.</summary>
    void AddUiElement(string key, string group, SceneObject sceneObject);

    /// <summary>Removes whichever object is registered under the key.</summary>
    void RemoveUiElement(string key, string group);

    /// <summary>Removes only this object, since the key may belong to another one by now.</summary>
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
