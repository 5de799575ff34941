using System.Collections;
using Quorvel.Engine;

namespace Quorvel.Ui;

public sealed class SplashScreen : Component
{
    [Authored] float durationInSeconds = 2;
    Routine? routine;

    public event Action? OnSplashScreenFinished;

    public void Show()
    {
        Owner.SetActive(true);
        routine = StartRoutine(Wait());

        IEnumerator Wait()
        {
            yield return Engine.Wait.Seconds(durationInSeconds);
            Finish();
        }
    }

    /// <summary>Ends the splash screen early.</summary>
    public void Hide()
    {
        if (!Owner.ActiveSelf)
            return;
        StopRoutine(routine);
        Finish();
    }

    void Finish()
    {
        OnSplashScreenFinished?.Invoke();
        Owner.SetActive(false);
    }
}
