using System.Collections;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.SeasonPass;

/// <summary>Confirms a purchase. The popup can be closed only after a short delay.</summary>
public class SeasonPassUnlockPresenter : UiPresenter
{
    [Authored] SceneObject closeButton = null!;
    [Authored] float tapToContinueDelay = 2;

    protected override void OnOpened()
    {
        closeButton.SetActive(false);
        StartRoutine(ShowCloseButton());
    }

    IEnumerator ShowCloseButton()
    {
        yield return Wait.Seconds(tapToContinueDelay);
        closeButton.SetActive(true);
    }
}
