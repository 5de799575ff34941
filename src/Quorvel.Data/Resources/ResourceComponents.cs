namespace Quorvel.Data;

/// <summary>Additional capacity for a resource.</summary>
public sealed class IncreaseResourceCapacityComponent
{
    public string Resource { get; set; } = "";
    public int Capacity { get; set; }
}

/// <summary>Resources that a player initially receives.</summary>
public sealed class InitialResourceComponent
{
    public List<ResourceVO> Resources { get; set; } = [];
}
