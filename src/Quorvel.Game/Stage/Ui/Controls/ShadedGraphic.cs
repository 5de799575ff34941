using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>What cannot be had right now lies in the shade, and keeps its colours: half a screen of grey pictures looks broken.</summary>
public sealed class ShadedGraphic : UiBehaviour, IDesaturateHandler
{
    /// <summary>While it lies in the shade: a hero who was not found yet is dark in the light, too.</summary>
    Color? inTheLight;

    public void DoDesaturation(bool desaturate)
    {
        if (Get<Graphic>() is not { } graphic || desaturate == inTheLight.HasValue)
            return;
        var own = inTheLight ?? graphic.Color;
        graphic.Color = desaturate ? UiConstants.UiTextColors.Shade : own;
        inTheLight = desaturate ? own : null;
    }
}
