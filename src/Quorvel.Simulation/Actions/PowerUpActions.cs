using Quorvel.Data;

namespace Quorvel.Simulation;

// Choosing a power-up is the only action that is allowed outside the play phases.

public sealed class PowerUpSelectionAction(PlayerId playerId, uint tick, uint waveId, PlayerPowerUpInfo? powerUpDefinitionInfo)
    : PlayerAction(playerId, tick)
{
    public PlayerPowerUpInfo? PowerUpDefinitionInfo { get; } = powerUpDefinitionInfo;
    public uint WaveId { get; } = waveId;
    public override bool OnlyAllowedDuringPlayPhase => false;

    public override PlayerAction Copy() => new PowerUpSelectionAction(PlayerId, Tick, WaveId, PowerUpDefinitionInfo);

    protected override int CompareToSameKind(PlayerAction other)
    {
        var info = PowerUpDefinitionInfo;
        var otherInfo = ((PowerUpSelectionAction)other).PowerUpDefinitionInfo;
        return info is not null && info.PowerUpType == otherInfo?.PowerUpType ? string.CompareOrdinal(info.PowerUpId, otherInfo.PowerUpId) : 0;
    }

    protected override int CompareRest(PlayerAction other)
    {
        var action = (PowerUpSelectionAction)other;
        var order = Comparer<PlayerPowerUpType?>.Default.Compare(PowerUpDefinitionInfo?.PowerUpType, action.PowerUpDefinitionInfo?.PowerUpType);
        return order != 0 ? order : WaveId.CompareTo(action.WaveId);
    }
}

/// <summary>Takes the randomly selected power-up for a player who did not choose.</summary>
public sealed class PowerUpForceSelectionAction(PlayerId playerId, uint tick, uint waveId) : PlayerAction(playerId, tick)
{
    public uint WaveId { get; } = waveId;
    public override bool OnlyAllowedDuringPlayPhase => false;

    public override PlayerAction Copy() => new PowerUpForceSelectionAction(PlayerId, Tick, WaveId);

    protected override int CompareToSameKind(PlayerAction other) => WaveId.CompareTo(((PowerUpForceSelectionAction)other).WaveId);
}
