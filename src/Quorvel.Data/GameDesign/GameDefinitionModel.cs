using Quorvel.Core;

namespace Quorvel.Data;

/// <summary>
/// All game design, by class and ID. Definitions are only found by their exact class. Those with a record
/// are never removed, so they can be referenced for as long as the game runs.
/// </summary>
public sealed class GameDefinitionModel : IGameDefinitionDataProvider
{
    readonly Dictionary<Type, Dictionary<string, GameDesignDefinition>> definitions = [];

    public ConstantsDefinition? Constants { get; internal set; }

    public T GetOrCreate<T>(string id) where T : GameDesignDefinition
    {
        if (!definitions.TryGetValue(typeof(T), out var ofClass))
            definitions.Add(typeof(T), ofClass = []);

        if (!ofClass.TryGetValue(id, out var definition))
            ofClass.Add(id, definition = (T)Activator.CreateInstance(typeof(T), id)!);

        return (T)definition;
    }

    public IEnumerable<T> GetAll<T>() where T : GameDesignDefinition => GetAllOfClass<T>().Values.Cast<T>();

    public List<string> GetAllDefinitionIds<T>() where T : GameDesignDefinition => [.. GetAllOfClass<T>().Keys];

    public bool Exists<T>(string id) where T : GameDesignDefinition =>
        definitions.TryGetValue(typeof(T), out var ofClass) && ofClass.ContainsKey(id);

    public T Get<T>(string id) where T : GameDesignDefinition
    {
        if (definitions.TryGetValue(typeof(T), out var ofClass) && ofClass.TryGetValue(id, out var definition))
            return (T)definition;

        var message = $"Can't find definition for id '{id}'";
        CoreLogger.Error(LoggerGame.Game_Definitions, message);
        throw new KeyNotFoundException(message);
    }

    /// <summary>Removes definitions without a record, which would otherwise appear among the units, spells and rewards that the game draws from and shows.</summary>
    internal void RemoveUndescribed()
    {
        foreach (var ofClass in definitions.Values)
        {
            foreach (var definition in ofClass.Values.Where(definition => !definition.IsDescribed).ToList())
            {
                CoreLogger.Error(LoggerGame.Game_Definitions, $"Skipped: {definition} is referenced by other game data but has no record of its own.");
                ofClass.Remove(definition.DefinitionId);
            }
        }
    }

    Dictionary<string, GameDesignDefinition> GetAllOfClass<T>() => definitions.TryGetValue(typeof(T), out var ofClass)
        ? ofClass
        : throw new KeyNotFoundException($"The game design does not contain any {typeof(T).Name}.");
}
