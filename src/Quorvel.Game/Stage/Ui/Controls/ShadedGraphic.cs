using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Darkens a graphic that is unavailable, but keeps its colours: half a screen of grey pictures looks broken.</summary>
public sealed class ShadedGraphic : UiBehaviour, IDesaturateHandler
{
    /// <summary>The original colour, while darkened. It is not always white: undiscovered heroes are dark anyway.</summary>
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
