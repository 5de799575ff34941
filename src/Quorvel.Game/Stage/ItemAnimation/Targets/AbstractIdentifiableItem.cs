using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>What flies, and what it flies to.</summary>
public abstract class AbstractIdentifiableItem : Component
{
    [Authored] TargetId targetId;

    public TargetId TargetId
    {
        get => targetId;
        set
        {
            OnTargetIdChanging();
            targetId = value;
            OnTargetIdChanged();
        }
    }

    protected virtual void OnTargetIdChanging() { }
    protected virtual void OnTargetIdChanged() { }
}
