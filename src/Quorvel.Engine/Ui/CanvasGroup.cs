namespace Quorvel.Engine;

/// <summary>Controls the opacity, interactivity and hit-testing of its object and everything below it.</summary>
[OnlyOnePerObject]
public sealed class CanvasGroup : UiBehaviour
{
    /// <summary>At 0 nothing is drawn, but touches are still caught.</summary>
    [Authored] public float Alpha { get; set; } = 1;

    [Authored] public bool Interactable
    {
        get;
        set
        {
            field = value;
            Canvas.Structure++;
        }
    } = true;

    [Authored] public bool BlocksRaycasts { get; set; } = true;

    protected internal override void OnEnabled() => Canvas.OrderChanged(Rect);
    protected internal override void OnDisabled() => Canvas.OrderChanged(Rect);
}
