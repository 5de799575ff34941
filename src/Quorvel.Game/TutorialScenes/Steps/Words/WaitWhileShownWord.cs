using System.Collections;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Lets something end that wants to be seen alone; passes at once if it is not there.</summary>
[AuthoredType("WaitWhileShown")]
sealed class WaitWhileShownWord : TutorialStep
{
    [Authored] readonly string what = "";

    public override IEnumerator Run()
    {
        while (Scenes.FindActive(what) is not null)
            yield return Polling.Wait;
    }
}
