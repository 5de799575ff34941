namespace Quorvel.Data;

/// <summary>What a thing adds to the room for a resource.</summary>
public sealed class IncreaseResourceCapacityComponent
{
    public string Resource { get; set; } = "";
    public int Capacity { get; set; }
}

/// <summary>What a player gets with a thing from the start.</summary>
public sealed class InitialResourceComponent
{
    public List<ResourceVO> Resources { get; set; } = [];
}
