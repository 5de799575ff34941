using Quorvel.Engine;
using Quorvel.ItemAnimation;

namespace Quorvel.TutorialScenes;

/// <summary>One button glows, is the only thing that can be touched, and its click leads on. So does its going: nobody waits for it then.</summary>
[AuthoredType("Press")]
sealed class PressWord : WaitForButtonClickStep, IAfterAuthored
{
    [Authored] readonly TutorialObjectKey on;

    void IAfterAuthored.OnAuthored() => (tutorialObjectId, addAndRemoveFromWhitelist) = (on, true);

    protected override bool HasPassed(SceneObject pressed) => !pressed.IsAlive() || !pressed.ActiveInHierarchy;
}
