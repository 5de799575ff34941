namespace Quorvel.Ui;

/// <summary>
/// Stands beside a presenter and shows how its view comes and goes. Who has nothing to show calls back at once: until then the view takes no
/// touches.
/// </summary>
public interface IUiPresenterAnimation
{
    void PlayOpenAnimation(Action onComplete);
    void PlayCloseAnimation(Action onComplete);
}
