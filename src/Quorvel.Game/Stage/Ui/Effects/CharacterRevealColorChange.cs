using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Sets the colours of a view that presents a figure.</summary>
public sealed class CharacterRevealColorChange : Component
{
    [Authored] Color frontPanelColor = Color.White;
    [Authored] Image frontPanel1 = null!;
    [Authored] Image frontPanel2 = null!;
    [Authored] Color backPanelColor = Color.White;
    [Authored] Image backPanel = null!;
    [Authored] Color particleColor1 = Color.White;
    [Authored] ParticleSystem particle1 = null!;
    [Authored] Color particleColor2 = Color.White;
    [Authored] ParticleSystem particle2 = null!;
    [Authored] Color particleColor3 = Color.White;
    [Authored] ParticleSystem particle3 = null!;

    protected override void OnCreated()
    {
        frontPanel1.Color = frontPanel2.Color = frontPanelColor;
        backPanel.Color = backPanelColor;
        particle1.StartColor = new() { ColorKeys = [new() { Color = particleColor1 }] };
        particle2.StartColor = new() { ColorKeys = [new() { Color = particleColor2 }] };
        particle3.StartColor = new() { ColorKeys = [new() { Color = particleColor3 }] };
    }
}
