using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>Settings common to all steps. Most files keep the defaults.</summary>
public struct SpecialSettings
{
    public enum TargetIdInheritance { Explicit = 0, ByParent = 1, ByContainer = 2 }

    /// <summary>All values except <see cref="ByContainer"/> use the explicit transform.</summary>
    public enum TransformInheritance { Explicit = 0, ByContainer = 1, ManualA = 2, ManualB = 3, ManualC = 4 }

    public enum ActionOnTargetLost { ByContainer = 0, NextStep = 1, DoNothing = 2, Stop = 3, StopWithDependents = 4 }

    public SpecialSettings() { }

    [Authored] public bool Active = true;
    [Authored] public TargetIdInheritance UseTargetId = TargetIdInheritance.ByContainer;
    [Authored] public TargetId TargetId;
    [Authored] public TransformInheritance UseTransform = TransformInheritance.ByContainer;
    [Authored] public Transform? ExplicitTransform;
    [Authored] public ActionOnTargetLost OnTargetLost;

    /// <summary>Pausing or stopping the container also applies to what the step has started.</summary>
    [Authored] public bool PauseOrStopDependents = true;
}
