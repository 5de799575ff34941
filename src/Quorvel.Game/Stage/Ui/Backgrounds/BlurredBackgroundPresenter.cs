using Quorvel.Engine;

namespace Quorvel.Ui;

/// <param name="disableBlur">Only dims, because another layer already blurs.</param>
public sealed class BlurredBackgroundUiData(bool disableBlur) : IUiData
{
    public bool DisableBlur => disableBlur;
}

/// <summary>A blurred or dimmed background between a view and everything behind it.</summary>
public sealed class BlurredBackgroundPresenter : UiPresenter<BlurredBackgroundUiData>
{
    [Authored] Image image = null!;
    [Authored] Material blurMaterial = null!;

    /// <summary>The blurred picture is opaque, while dimming has to let the background show through.</summary>
    [Authored] Color blurColor = Color.White, dimColor = Color.Black;
    Material plain = null!;

    protected override void OnCreated() => plain = image.Material;

    protected override void OnSetInitialData() =>
        (image.Material, image.Color) = UiData is { DisableBlur: true } ? (plain, dimColor) : (blurMaterial, blurColor);
}
