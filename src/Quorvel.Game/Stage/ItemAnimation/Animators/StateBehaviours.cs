using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

// Behaviours for the states of animator controllers.

sealed class SetBoolState : AnimatorBehaviour
{
    [Authored] bool state, onEnter, onExit;

    /// <summary>The name of the animator's parameter.</summary>
    [Authored] string stateName = "";

    public override void OnEnter(Animator animator, AnimatorState entered)
    {
        if (onEnter) animator.SetBool(stateName, state);
    }

    public override void OnExit(Animator animator, AnimatorState left)
    {
        if (onExit) animator.SetBool(stateName, state);
    }
}

sealed class SetState : AnimatorBehaviour
{
    [Authored] int state;
    [Authored] bool onEnter, onExit;

    public override void OnEnter(Animator animator, AnimatorState entered)
    {
        if (onEnter) Animations.Play(animator, state);
    }

    public override void OnExit(Animator animator, AnimatorState left)
    {
        if (onExit) Animations.Play(animator, state);
    }
}

/// <summary>For one-shot animations such as a hit: returns to the default state at the end, unless another animation was requested meanwhile.</summary>
sealed class SetDefaultStateOnExit : AnimatorBehaviour
{
    int done;

    public override void OnEnter(Animator animator, AnimatorState entered) => done = animator.GetInteger(Animations.MainControlVariable);

    public override void OnExit(Animator animator, AnimatorState left)
    {
        if (animator.GetInteger(Animations.MainControlVariable) == done) Animations.PlayDefault(animator);
    }
}

/// <summary>Reports its state to the <see cref="AnimatorEventPublisher"/> on the animator's object.</summary>
sealed class StateEntered : AnimatorBehaviour
{
    AnimatorEventPublisher? publisher;

    public override void OnEnter(Animator animator, AnimatorState entered) =>
        (publisher ??= animator.Get<AnimatorEventPublisher>())?.PublishStateEntered(entered);
}
