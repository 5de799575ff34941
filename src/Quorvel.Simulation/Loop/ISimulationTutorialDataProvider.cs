namespace Quorvel.Simulation;

/// <summary>What a tutorial puts in the place of chance when power-ups are offered.</summary>
public interface ISimulationTutorialDataProvider
{
    /// <summary>Offered in the place of the drawn power-ups.</summary>
    IReadOnlyList<PlayerPowerUpInfo>? OverridePowerUpsSelection { get; }

    bool HasOverridePowerUpsSelection { get; }

    /// <summary>Taken in the place of the randomly picked offer.</summary>
    int OverrideRandomSelectedPowerUpIndex { get; }
}
