using Quorvel.Engine;
using Quorvel.SceneObjects;

namespace Quorvel.ItemAnimation;

/// <summary>A target for items. Can be found while it is enabled and has a valid id.</summary>
public class TargetItem : AbstractIdentifiableItem
{
    /// <summary>Serves as the target for all ids of its group that have none of their own.</summary>
    [Authored] bool registerAsGroup;

    /// <summary>Played when an item arrives.</summary>
    [Authored] ClipPlayer? hitAnimation;

    /// <summary>Set by the hooks, because the engine's own flag changes before they run.</summary>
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

        // The view may have been closed in the middle of the animation, which would leave the counter enlarged.
        hitAnimation.FinishCurrentClip();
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
