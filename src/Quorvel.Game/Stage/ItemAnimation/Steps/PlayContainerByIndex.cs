using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Plays the child container with a given index.</summary>
sealed class PlayContainerByIndex : AbstractPlayContainer
{
    int currentIndex;

    [Authored] public List<AbstractItemAnimationContainer> ChildContainers { get; set; } = [];

    public override AbstractItemAnimationContainer? CurrentContainer => ChildContainers.Count > 0 ? ChildContainers[currentIndex] : null;
    public override IReadOnlyList<AbstractItemAnimationContainer> Containers => ChildContainers;

    public int ChildContainer
    {
        get => currentIndex;
        set
        {
            if (value == currentIndex) return;
            CurrentContainer?.Stop(stopDependents: false, forceStop: false);
            currentIndex = value;
            SetChildActiveness();
        }
    }
}
