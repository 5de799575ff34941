using System.Numerics;
using Quorvel.Engine;
using Quorvel.SceneObjects;

namespace Quorvel.Ui;

public enum GenericTooltipPlacement
{
    Top = 0,
    Bottom = 1,
}

/// <param name="Header">If null, the line is left out.</param>
/// <param name="Info">If null, the line is left out.</param>
/// <param name="Position">In world space.</param>
/// <param name="Placement">Above or below the explained object.</param>
public sealed record GenericTooltipUiData(
    string? Header, string? Info, Vector2 Position, GenericTooltipPlacement Placement = GenericTooltipPlacement.Top) : IUiData<GenericTooltipUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.GenericTooltip;
    public static GenericTooltipUiData Sample => new("Archer", "Shoots carrots at the first pest on the path.", Vector2.Zero);
}

/// <summary>A tooltip beside the object that it explains. Closes when the player touches anything else.</summary>
public sealed class GenericTooltipPresenter : UiPresenter<GenericTooltipUiData>
{
    [Authored] OutsideAreaClickDetector outsideAreaClickDetector = null!;
    [Authored] SceneObject pointerTop = null!;
    [Authored] SceneObject pointerBottom = null!;
    [Authored] RectTransform contentContainer = null!;
    [Authored] RectTransform box = null!;
    [Authored] Text header = null!;
    [Authored] Text info = null!;

    protected override void OnEnabled() => outsideAreaClickDetector.OutsideBackgroundClicked += Close;
    protected override void OnDisabled() => outsideAreaClickDetector.OutsideBackgroundClicked -= Close;

    protected override void OnSetInitialData()
    {
        Show(header, UiData.Header);
        Show(info, UiData.Info);
        contentContainer.Position = new(UiData.Position, 0);
        contentContainer.LocalPosition = contentContainer.LocalPosition with { Z = 0 };
        // The pointer is on the side that faces the target.
        bool isBelow = UiData.Placement == GenericTooltipPlacement.Bottom;
        pointerTop.SetActive(isBelow);
        pointerBottom.SetActive(!isBelow);
        PlaceBox(isBelow);

        static void Show(Text label, string? text)
        {
            label.Owner.SetActive(text is not null);
            if (text is not null)
                label.Content = text;
        }
    }
    /// <summary>Near the edge of the screen, moves the box inwards and leaves only the pointer at the target.</summary>
    void PlaceBox(bool isBelow)
    {
        float distance = MathF.Abs(box.AnchoredPosition.Y);
        float target = contentContainer.LocalPosition.X;
        box.Pivot = new(0.5f, isBelow ? 1 : 0);
        box.AnchoredPosition = new(Rect.KeepInView(target, box.Size.X) - target, isBelow ? -distance : distance);
    }
}
