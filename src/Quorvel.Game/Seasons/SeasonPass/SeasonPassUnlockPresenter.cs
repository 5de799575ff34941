using System.Collections;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.SeasonPass;

/// <summary>Thanks for a purchase. For a moment no tap takes it away.</summary>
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
