using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>What cannot be had right now lies in the shade, and keeps its colours: half a screen of grey pictures looks broken.</summary>
public sealed class ShadedGraphic : UiComponent, IDesaturateHandler
{
    public void DoDesaturation(bool desaturate) => Get<Graphic>()?.Color = desaturate ? UiConstants.UiTextColors.Shade : Color.White;
}
