using System.Numerics;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>Screens lie over the battle and have a world of their own: what stands at one place of the screen has two positions.</summary>
static class UiPlaces
{
    /// <summary>Where the battle is that a screen shows something over.</summary>
    public static Vector3 FromUi(this Camera battle, UiRoot ui, Vector3 position) =>
        battle.ScreenToWorld((ui.UiCamera?.WorldToScreen(position) ?? position) with { Z = -battle.Transform.Position.Z });
}
