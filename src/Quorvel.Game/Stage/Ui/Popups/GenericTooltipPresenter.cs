using System.Numerics;
using Quorvel.Engine;
using Quorvel.SceneObjects;

namespace Quorvel.Ui;

public enum GenericTooltipPlacement
{
    Top = 0,
    Bottom = 1,
}

/// <param name="Header">Without one the line is left out.</param>
/// <param name="Info">Without one the line is left out.</param>
/// <param name="Position">In the world.</param>
/// <param name="Placement">Above what it explains, or below.</param>
public sealed record GenericTooltipUiData(
    string? Header, string? Info, Vector2 Position, GenericTooltipPlacement Placement = GenericTooltipPlacement.Top) : IUiData<GenericTooltipUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.GenericTooltip;
    public static GenericTooltipUiData Sample => new("Archer", "Shoots carrots at the first pest on the path.", Vector2.Zero);
}

/// <summary>Explains something where it stands, until the player touches anything else.</summary>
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
        // The tooltip points at what it explains.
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
    /// <summary>Beside a target at the edge of the screen it moves inwards; only the pointer stays.</summary>
    void PlaceBox(bool isBelow)
    {
        float distance = MathF.Abs(box.AnchoredPosition.Y);
        float target = contentContainer.LocalPosition.X;
        box.Pivot = new(0.5f, isBelow ? 1 : 0);
        box.AnchoredPosition = new(Rect.KeepInView(target, box.Size.X) - target, isBelow ? -distance : distance);
    }
}
