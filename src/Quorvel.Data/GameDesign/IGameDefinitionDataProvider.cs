namespace Quorvel.Data;

/// <summary>Answers everybody's questions about game design.</summary>
public interface IGameDefinitionDataProvider
{
    /// <summary>The game-wide constants; none before the game design arrived.</summary>
    ConstantsDefinition? Constants { get; }

    /// <summary>The definition of that class and id, created empty on first use: for the converters that fill it.</summary>
    T GetOrCreate<T>(string id) where T : GameDesignDefinition;

    /// <summary>Every definition stored as exactly this class, in the order they came. Fails when there never was one.</summary>
    IEnumerable<T> GetAll<T>() where T : GameDesignDefinition;

    /// <inheritdoc cref="GetAll{T}"/>
    List<string> GetAllDefinitionIds<T>() where T : GameDesignDefinition;

    bool Exists<T>(string id) where T : GameDesignDefinition;

    /// <summary>The definition of that class and id. A missing one is a fault of the game data and throws.</summary>
    T Get<T>(string id) where T : GameDesignDefinition;
}
