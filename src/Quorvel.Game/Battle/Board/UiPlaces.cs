using System.Numerics;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>Converts positions on screens to positions in the battle, as the two have separate world spaces.</summary>
static class UiPlaces
{
    /// <summary>The battle position that appears at the same place as a UI position.</summary>
    public static Vector3 FromUi(this Camera battle, UiRoot ui, Vector3 position) =>
        battle.ScreenToWorld((ui.UiCamera?.WorldToScreen(position) ?? position) with { Z = -battle.Transform.Position.Z });
}
