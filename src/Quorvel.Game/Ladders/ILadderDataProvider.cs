using Quorvel.Data;

namespace Quorvel.Ladders;

public interface ILadderDataProvider
{
    LadderDefinition GetLadderDefinition();

    /// <summary>The living object, not a copy.</summary>
    LadderProgressData GetLadderProgress();
}

/// <summary>The road of battles against monsters.</summary>
public interface IPveLadderDataProvider : ILadderDataProvider
{
    /// <summary>Whether battles against monsters offer power-ups.</summary>
    bool IsPvePowerUpsUnlocked();
}
