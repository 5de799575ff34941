using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>The base class of items and their targets.</summary>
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
