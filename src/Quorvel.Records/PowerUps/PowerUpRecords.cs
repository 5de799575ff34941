using Quorvel.Data;

namespace Quorvel.Records;

public sealed class PowerUpDefinitionDto : NakamaDto
{
    public string? Id;
    public long TrophiesUnlock;
    public int UnlockWave;
    public bool IsTemporary;
    public bool IsPvE;
    public List<PowerUpLevelDto> Levels = [];
}

public sealed class PowerUpLevelDto : NakamaDto
{
    public int Level;
    public List<GameDesignVariableDefinitionDto> Variables = [];
}
