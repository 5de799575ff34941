namespace Quorvel.Data;

/// <summary>Read access to the game design.</summary>
public interface IGameDefinitionDataProvider
{
    /// <summary>The game-wide constants. Null until the game design has been loaded.</summary>
    ConstantsDefinition? Constants { get; }

    /// <summary>Returns the definition of that class and ID, creating it empty if necessary. For the converters that fill it.</summary>
    T GetOrCreate<T>(string id) where T : GameDesignDefinition;

    /// <summary>All definitions stored as exactly this class, in order of creation. Throws if there have never been any.</summary>
    IEnumerable<T> GetAll<T>() where T : GameDesignDefinition;

    /// <inheritdoc cref="GetAll{T}"/>
    List<string> GetAllDefinitionIds<T>() where T : GameDesignDefinition;

    bool Exists<T>(string id) where T : GameDesignDefinition;

    /// <summary>The definition of that class and ID. Throws if it is missing, which is an error in the game data.</summary>
    T Get<T>(string id) where T : GameDesignDefinition;
}
