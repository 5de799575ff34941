using Quorvel.Data;

namespace Quorvel.Records;

public sealed class MonsterDefinitionDto : NakamaDto
{
    public string? Id;
    public MonsterCategory Category;
    public float SpeedFactor;
    public float HitPointFactor;
    public float ManaFactor;
    public int Experience;
    public List<GameDesignVariableDefinitionDto> Variables = [];
}
