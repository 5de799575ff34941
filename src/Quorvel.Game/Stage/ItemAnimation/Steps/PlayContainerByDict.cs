using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Plays the child container with a given name, such as one of a unit's looks.</summary>
public sealed class PlayContainerByDict : AbstractPlayContainer, IAfterAuthored
{
    const string DefaultName = "default";

    // A dictionary, authored as two parallel lists.
    [Authored] List<string> childContainerNames = [];
    [Authored] List<AbstractItemAnimationContainer> childContainers = [];
    Dictionary<string, AbstractItemAnimationContainer>? childContainerDict;
    string? currentContainerName;
    AbstractItemAnimationContainer? currentContainer;

    public override AbstractItemAnimationContainer? CurrentContainer => currentContainer;
    public override IReadOnlyList<AbstractItemAnimationContainer> Containers => childContainers;

    public Dictionary<string, AbstractItemAnimationContainer> ChildContainerDictionary
    {
        get => childContainerDict ??= ItemAnimationUtils.KVListsToDict(childContainerNames, childContainers);
        set
        {
            childContainerDict = value;
            ItemAnimationUtils.DictToKVLists(value, childContainerNames, childContainers);
        }
    }

    /// <summary>The name of the current container.</summary>
    /// <exception cref="ArgumentException">There is no container of that name.</exception>
    public string? ChildContainer
    {
        get => currentContainerName;
        set
        {
            if (value == currentContainerName) return;
            if (value == null || !ChildContainerDictionary.TryGetValue(value, out var next))
                throw new ArgumentException($"Attempt to set unknown container '{value}' in game object '{Container?.Owner.Name}'");
            currentContainer?.Stop(stopDependents: false, forceStop: false);
            (currentContainerName, currentContainer) = (value, next);
            SetChildActiveness();
        }
    }

    /// <summary>Creates the dictionary right after loading, so that mismatched lists are reported as an error in the file.</summary>
    void IAfterAuthored.OnAuthored() => _ = ChildContainerDictionary;

    public override void OnSetActive(AbstractItemAnimationContainer container, TargetId targetId, int order)
    {
        // Choose the container before the base class shows one, so that no other look flashes up.
        if (currentContainer == null && childContainers.Count > 0)
        {
            string first = ChildContainerDictionary.ContainsKey(DefaultName) ? DefaultName : childContainerNames[0];
            (currentContainerName, currentContainer) = (first, ChildContainerDictionary[first]);
        }
        base.OnSetActive(container, targetId, order);
    }
}
