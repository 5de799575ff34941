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

/// <summary>For motions that are done once, such as a hit: afterwards the figure stands idle, unless it was told to do something else meanwhile.</summary>
sealed class SetDefaultStateOnExit : AnimatorBehaviour
{
    int done;

    public override void OnEnter(Animator animator, AnimatorState entered) => done = animator.GetInteger(Animations.MainControlVariable);

    public override void OnExit(Animator animator, AnimatorState left)
    {
        if (animator.GetInteger(Animations.MainControlVariable) == done) Animations.PlayDefault(animator);
    }
}

/// <summary>The animator's object needs an <see cref="AnimatorEventPublisher"/>.</summary>
sealed class StateEntered : AnimatorBehaviour
{
    AnimatorEventPublisher? publisher;

    public override void OnEnter(Animator animator, AnimatorState entered) =>
        (publisher ??= animator.Get<AnimatorEventPublisher>())?.PublishStateEntered(entered);
}
