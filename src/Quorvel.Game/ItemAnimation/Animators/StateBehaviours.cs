using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

// What stands inside the states of an animator controller.

sealed class SetBoolState : AnimatorBehaviour
{
    [Authored] bool state, onEnter, onExit;

    /// <summary>The parameter.</summary>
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

/// <summary>What is done once is over once it has been done.</summary>
sealed class SetDefaultStateOnExit : AnimatorBehaviour
{
    public override void OnExit(Animator animator, AnimatorState left) => Animations.PlayDefault(animator);
}

/// <summary>The animator's object needs an <see cref="AnimatorEventPublisher"/>.</summary>
sealed class StateEntered : AnimatorBehaviour
{
    AnimatorEventPublisher? publisher;

    public override void OnEnter(Animator animator, AnimatorState entered) =>
        (publisher ??= animator.Get<AnimatorEventPublisher>())?.PublishStateEntered(entered);
}
