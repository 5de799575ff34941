using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Shows the child that is called like the state, and no other.</summary>
public sealed class ObjectStateSelector : Component
{
    SceneObject[]? children;

    public void SetState(string stateName)
    {
        if (children is null)
        {
            children = new SceneObject[Transform.ChildCount];
            for (int i = 0; i < children.Length; i++)
                children[i] = Transform.GetChild(i).Owner;
        }
        foreach (var child in children)
            child.SetActive(child.Name == stateName);
    }
}
