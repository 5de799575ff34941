namespace Quorvel.Engine;

public class Button : Selectable, IPointerClick
{
    [Authored] public ActionList OnClick { get; private set; } = new();

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (IsActiveAndEnabled && IsInteractable()) OnClick.Invoke();
    }
}
