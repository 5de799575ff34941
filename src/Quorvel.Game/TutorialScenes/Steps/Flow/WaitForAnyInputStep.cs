using System.Collections;
using Quorvel.Engine;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

sealed class WaitForAnyInputStep : TutorialStep
{
    public override IEnumerator Run()
    {
        yield return Wait.Until(Touches.HasNew);
    }
}

static class Touches
{
    /// <summary>Whether a finger came down in this frame.</summary>
    public static bool HasNew()
    {
        foreach (var finger in TouchInput.Instance.Fingers)
            if (finger.Down)
                return true;
        return false;
    }

    public static bool AreAllReleased()
    {
        foreach (var finger in TouchInput.Instance.Fingers)
            if (finger.Set && !finger.Up)
                return false;
        return true;
    }
}
