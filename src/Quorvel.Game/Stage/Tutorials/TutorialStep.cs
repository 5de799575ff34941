using System.Collections;
using Quorvel.Engine;

namespace Quorvel.Tutorials;

/// <summary>
/// One step of a tutorial's scene. The runner takes them in the order in which they stand there. What a step notes while it runs stays as
/// long as its scene: a wait that was met once passes at once when the step runs again.
/// </summary>
public abstract class TutorialStep : Component
{
    /// <summary>True: <see cref="Execute"/>, and the next step begins in the same frame. False: <see cref="Run"/> to its end.</summary>
    public virtual bool ExecuteDirectly => false;

    /// <summary>Before the first step runs, and again after each jump.</summary>
    public virtual void Setup() { }

    public virtual IEnumerator Run()
    {
        yield return null;
    }

    public virtual void Execute() { }
}

/// <summary>A step that is over as soon as it is done.</summary>
public abstract class DirectTutorialStep : TutorialStep
{
    public sealed override bool ExecuteDirectly => true;
    public abstract override void Execute();
}

/// <summary>A step that may turn out to be impossible: the tutorial then does not begin.</summary>
public interface IBreakableTutorialStep
{
    bool IsSolvable { get; }
}
