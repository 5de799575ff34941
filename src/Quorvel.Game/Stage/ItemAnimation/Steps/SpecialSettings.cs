using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>What every step has besides its own settings. Most files leave it as it is.</summary>
public struct SpecialSettings
{
    public enum TargetIdInheritance { Explicit = 0, ByParent = 1, ByContainer = 2 }

    /// <summary>All but <see cref="ByContainer"/> take the explicit transform.</summary>
    public enum TransformInheritance { Explicit = 0, ByContainer = 1, ManualA = 2, ManualB = 3, ManualC = 4 }

    public enum ActionOnTargetLost { ByContainer = 0, NextStep = 1, DoNothing = 2, Stop = 3, StopWithDependents = 4 }

    public SpecialSettings() { }

    [Authored] public bool Active = true;
    [Authored] public TargetIdInheritance UseTargetId = TargetIdInheritance.ByContainer;
    [Authored] public TargetId TargetId;
    [Authored] public TransformInheritance UseTransform = TransformInheritance.ByContainer;
    [Authored] public Transform? ExplicitTransform;
    [Authored] public ActionOnTargetLost OnTargetLost;

    /// <summary>What the step has started is paused and stopped with its container.</summary>
    [Authored] public bool PauseOrStopDependents = true;
}
