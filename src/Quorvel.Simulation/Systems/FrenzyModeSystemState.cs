using Quorvel.Data;

namespace Quorvel.Simulation;

public sealed class FrenzyModeSystemState : SystemState
{
    public PlayerId FrenzyModeWinner { get; set; }
    public int RequiredKills { get; set; }

    public override SystemState Copy() => (SystemState)MemberwiseClone();
}
