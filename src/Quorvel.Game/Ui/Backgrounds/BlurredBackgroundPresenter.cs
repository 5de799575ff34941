using Quorvel.Engine;

namespace Quorvel.Ui;

/// <param name="disableBlur">Only dim: another layer blurs already.</param>
public sealed class BlurredBackgroundUiData(bool disableBlur) : IUiData
{
    public bool DisableBlur => disableBlur;
}

/// <summary>Lies between a view and everything behind it.</summary>
public sealed class BlurredBackgroundPresenter : UiPresenter<BlurredBackgroundUiData>
{
    [Authored] Image image = null!;
    [Authored] Material blurMaterial = null!;
    Material plain = null!;

    protected override void OnCreated() => plain = image.Material;

    protected override void OnSetInitialData() => image.Material = UiData is { DisableBlur: true } ? plain : blurMaterial;
}
