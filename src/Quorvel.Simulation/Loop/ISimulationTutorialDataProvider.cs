namespace Quorvel.Simulation;

/// <summary>Lets a tutorial replace the random choices when power-ups are offered.</summary>
public interface ISimulationTutorialDataProvider
{
    /// <summary>Offered before random power-ups, which only fill the remaining places.</summary>
    IReadOnlyList<PlayerPowerUpInfo>? OverridePowerUpsSelection { get; }

    bool HasOverridePowerUpsSelection { get; }

    /// <summary>Replaces the random index of the power-up taken if the player does not choose.</summary>
    int OverrideRandomSelectedPowerUpIndex { get; }
}
