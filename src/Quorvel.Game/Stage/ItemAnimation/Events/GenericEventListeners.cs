using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Reacts to animation events with the name of its type, or to all events if it has none.</summary>
public abstract class AbstractGenericEventListener : Component
{
    [Authored] GenericEventDefinition type = new();

    protected override void OnEnabled() => ItemAnimationServices.ItemAnimationMessageHub.Subscribe(this, OnEvent);
    protected override void OnDisabled() => ItemAnimationServices.ItemAnimationMessageHub.Unsubscribe(this, OnEvent);

    void OnEvent(GenericEvent message)
    {
        if (message.Hash == type.Hash || type.Hash == 0) Execute(message);
    }

    protected abstract void Execute(GenericEvent message);
}

sealed class GenericEventListenerPlayItemAnimation : AbstractGenericEventListener
{
    [Authored] AbstractItemAnimationContainer container = null!;
    [Authored] SynchronizationIdSettings synchronizationIdSetting;
    [Authored] int explicitSynchronizationId = Synchronization.Invalid;
    [Authored] bool start = true;

    /// <summary>Keeps the animation's object after the end, so that the next event can play it again.</summary>
    [Authored] bool setActionOnFinishToNone = true;

    protected override void Execute(GenericEvent message)
    {
        if (!start)
        {
            container.Stop(stopDependents: false, forceStop: false);
            return;
        }
        if (setActionOnFinishToNone) container.ActionOnFinish = ActionOnFinish.None;
        container.Play(Synchronization.GetIdBySetting(synchronizationIdSetting, container, explicitSynchronizationId));
    }
}

sealed class GenericEventListenerPlayParticle : AbstractGenericEventListener
{
    [Authored] ParticleSystem particleSystem = null!;
    [Authored] bool withChildren = true, start = true;

    protected override void Execute(GenericEvent message)
    {
        if (start) particleSystem.Play(withChildren);
        else particleSystem.Stop(withChildren);
    }
}

sealed class GenericEventListenerPlaySound : AbstractGenericEventListener
{
    [Authored] AudioSource audioSource = null!;
    [Authored] bool start = true;

    protected override void Execute(GenericEvent message)
    {
        if (start) audioSource.Play();
        else audioSource.Stop();
    }
}

sealed class GenericEventListenerSetAnimatorInteger : AbstractGenericEventListener
{
    [Authored] Animator animator = null!;
    [Authored] string name = "";
    [Authored] int value;

    protected override void Execute(GenericEvent message) => animator.SetInteger(name, value);
}

sealed class GenericEventListenerEngineEvent : AbstractGenericEventListener
{
    [Authored] ActionList executeOnEvent = new();

    protected override void Execute(GenericEvent message) => executeOnEvent.Invoke();
}
