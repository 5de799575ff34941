namespace Quorvel.Data;

/// <summary>The player's resources. Only used by the resource services; all other code uses the data provider.</summary>
public sealed class ResourcesModel
{
    public Dictionary<string, ResourceVO> Resources { get; } = [];

    /// <summary>Capacities by resource; 0 means no limit.</summary>
    public Dictionary<string, long> Capacities { get; } = [];

    public Dictionary<string, List<ITraitData>> TraitData { get; } = [];

    public List<ResourceVO> GetAllResources() => [.. Resources.Values];

    public long GetResourceCapacity(string id) => Capacities.GetValueOrDefault(id);

    public void AddCapacity(string id, long amount) => Capacities[id] = GetResourceCapacity(id) + amount;

    public ITraitData? GetTraitData(string id, Type type) => TraitData.GetValueOrDefault(id)?.Find(data => data.GetType() == type);

    public T? GetTraitData<T>(string id) where T : class, ITraitData => TraitData.GetValueOrDefault(id)?.OfType<T>().FirstOrDefault();

    public void AddTraitData(string id, ITraitData data)
    {
        if (!TraitData.TryGetValue(id, out var ofResource))
            TraitData.Add(id, ofResource = []);

        ofResource.Add(data);
    }
}
