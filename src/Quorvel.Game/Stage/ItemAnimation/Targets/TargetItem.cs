using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Items fly here. It can be found exactly as long as it is enabled and has a valid id.</summary>
public class TargetItem : AbstractIdentifiableItem
{
    /// <summary>Stands for every id of its group that has no target of its own.</summary>
    [Authored] bool registerAsGroup;

    /// <summary>How it feels what arrives.</summary>
    [Authored] ClipPlayer? hitAnimation;

    /// <summary>The engine's flag changes before the hooks run; targets are found by what the hooks have said.</summary>
    bool isEnabled;

    public Action<AbstractItemAnimationContainer>? OnSourceArrivedFn { get; set; }

    public virtual void OnItemArrived(AbstractItemAnimationContainer source)
    {
        OnSourceArrivedFn?.Invoke(source);
        hitAnimation?.Play();
    }

    protected override void OnEnabled()
    {
        isEnabled = true;
        Register();
    }

    protected override void OnDisabled()
    {
        Unregister();
        isEnabled = false;
    }

    protected override void OnTargetIdChanging()
    {
        if (isEnabled) Unregister();
    }

    protected override void OnTargetIdChanged()
    {
        if (isEnabled) Register();
    }

    void Register()
    {
        if (registerAsGroup) TargetManager.RegisterTargetGroup(this);
        else TargetManager.RegisterTarget(this);
    }

    void Unregister()
    {
        if (registerAsGroup) TargetManager.UnregisterTargetGroup(this);
        else TargetManager.UnregisterTarget(this);
    }
}
