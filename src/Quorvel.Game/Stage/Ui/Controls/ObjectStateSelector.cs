using Quorvel.Engine;
using Quorvel.SceneObjects;

namespace Quorvel.Ui;

/// <summary>Shows only the child that is named like the state.</summary>
public sealed class ObjectStateSelector : Component
{
    SceneObject[]? children;

    public void SetState(string stateName)
    {
        children ??= [.. Transform.GetChildren().Select(child => child.Owner)];
        foreach (var child in children)
            child.SetActive(child.Name == stateName);
    }
}
