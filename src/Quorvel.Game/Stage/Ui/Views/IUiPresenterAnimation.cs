namespace Quorvel.Ui;

/// <summary>
/// The opening and closing animation of the presenter on the same object. The view is not interactable until the callback is called, so without
/// an animation this has to happen immediately.
/// </summary>
public interface IUiPresenterAnimation
{
    void PlayOpenAnimation(Action onComplete);
    void PlayCloseAnimation(Action onComplete);
}
