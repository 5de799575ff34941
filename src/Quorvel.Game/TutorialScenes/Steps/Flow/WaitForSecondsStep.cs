using System.Collections;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Game time: a battle at double speed waits half as long.</summary>
sealed class WaitForSecondsStep : TutorialStep
{
    [Authored] readonly float seconds;

    public override IEnumerator Run()
    {
        yield return Wait.Seconds(seconds);
    }
}
