using Quorvel.Engine;

namespace Quorvel.BattleView;

/// <summary>Shows the mana that she brings.</summary>
public sealed class UnitPriestessView : UnitView
{
    [Authored] public string ManaGainVfxName { get; private set; } = "vfx_unit_priestess_mana_gain";
}
