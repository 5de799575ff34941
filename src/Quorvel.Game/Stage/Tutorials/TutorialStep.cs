using System.Collections;
using Quorvel.Engine;

namespace Quorvel.Tutorials;

/// <summary>
/// A step of a tutorial. Steps run in the order of the tutorial's scene and keep their state as long as it is loaded: a wait that was fulfilled
/// once completes immediately when the step runs again.
/// </summary>
public abstract class TutorialStep : Component
{
    /// <summary>If true, <see cref="Execute"/> is called and the next step begins in the same frame. If false, <see cref="Run"/> runs to its end.</summary>
    public virtual bool ExecuteDirectly => false;

    /// <summary>Called before the first step runs, and again after each jump.</summary>
    public virtual void Setup() { }

    public virtual IEnumerator Run()
    {
        yield return null;
    }

    public virtual void Execute() { }
}

/// <summary>A step that completes immediately.</summary>
public abstract class DirectTutorialStep : TutorialStep
{
    public sealed override bool ExecuteDirectly => true;
    public abstract override void Execute();
}

/// <summary>A step that may be impossible to complete, in which case the tutorial does not start.</summary>
public interface IBreakableTutorialStep
{
    bool IsSolvable { get; }
}
