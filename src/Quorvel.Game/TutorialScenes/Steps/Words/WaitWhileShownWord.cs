using System.Collections;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>Waits until an object has disappeared. Continues at once if it isn't shown.</summary>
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
