using Quorvel.Data;
using Quorvel.Ui;

namespace Quorvel.Units;

/// <param name="UnitDefinition">Who steps before the curtain.</param>
/// <param name="CloseAction">When it has fallen again.</param>
public sealed record UnitRevealUiData(UnitDefinition UnitDefinition, Action? CloseAction = null) : IUiData
{
    public static UnitRevealUiData Sample => new(new UnitDefinition("unit_vampire"));
}
