using System.Numerics;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>Lets the player tap a card of the small fight, or drag its hero onto the board, as in later battles.</summary>
public sealed class TutorialCardDrag : Component, IPointerDown
{
    [Authored(From = Search.Self)] readonly DefaultButton button = null!;
    [Authored] readonly RectTransform hero = null!;
    [Inject] readonly TutorialUnitPresenter unitPresenter = null!;

    /// <summary>The touch that holds the card.</summary>
    PointerEvent? touch;
    Vector2 home;

    protected override void OnCreated() => home = hero.AnchoredPosition;

    public void OnPointerDown(PointerEvent e) => touch = button.IsInteractable() ? e : null;

    protected override void OnUpdate(float dt)
    {
        if (touch is null)
            return;
        if (TouchInput.Instance.Fingers is not [{ Up: false }, ..])
            Drop(touch);
        else if (touch.IsDragging)
            hero.Position = ToWorld(touch.Position) with { Z = hero.Position.Z };
    }

    protected override void OnDisabled() => PutBack();

    void Drop(PointerEvent e)
    {
        PutBack();
        if (!unitPresenter.ChoosePosition(ToWorld(e.Position)))
            return;
        // The finger has left the button, which therefore receives neither the release nor a click.
        button.OnPointerExit(e);
        button.OnClick.Invoke();
    }

    void PutBack()
    {
        touch = null;
        hero.AnchoredPosition = home;
    }

    static Vector3 ToWorld(Vector2 screenPosition) => Cameras.Main!.ScreenToWorld(new(screenPosition, 0));
}
