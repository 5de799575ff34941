using System.Collections;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Waits in game time, so only half as long in a battle at double speed.</summary>
sealed class WaitForSecondsStep : TutorialStep
{
    [Authored] readonly float seconds;

    public override IEnumerator Run()
    {
        yield return Wait.Seconds(seconds);
    }
}
