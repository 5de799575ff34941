using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Records;

/// <summary>
/// Fills the definition that a record describes. The definition comes from <see cref="IGameDefinitionDataProvider.GetOrCreate{T}"/>, as
/// do those that the record names: so records may come in any order, and a definition stays the same object when its record comes again.
/// </summary>
public delegate GameDesignDefinition DefinitionConverter(NakamaDto record);

/// <summary>Every feature brings the converters of its own records.</summary>
public interface IDefinitionConverterProvider
{
    void ProvideConverters(Dictionary<Type, DefinitionConverter> converters);
}

public static class DefinitionConverters
{
    /// <summary>Of two converters for one kind of record the later one counts.</summary>
    public static void Set<TRecord>(this Dictionary<Type, DefinitionConverter> converters, Func<TRecord, GameDesignDefinition> convert)
        where TRecord : NakamaDto => converters[typeof(TRecord)] = record => convert((TRecord)record);
}

/// <summary>Turns records of game design into definitions. A faulty record costs itself, not the start of the game.</summary>
public sealed class DefinitionConverterService
{
    // A frame passes after each batch.
    const int BatchSize = 300;

    readonly Dictionary<Type, DefinitionConverter> converterFunctions = [];

    public DefinitionConverterService(IReadOnlyList<IDefinitionConverterProvider> providers)
    {
        foreach (var provider in providers)
            provider.ProvideConverters(converterFunctions);
    }

    /// <summary>Converts the whole game design and closes the update.</summary>
    public async Task ConvertDefinitions(IEnumerable<PackedDto?> content, IGameDefinitionService gameDefinitions)
    {
        ConstantsDefinition? constants = null;
        await AsyncHelper.ForEach<PackedDto?>(content, BatchSize, packed =>
        {
            // Of several records of constants the first one counts.
            if (ConvertDefinition(packed) is ConstantsDefinition found)
                constants ??= found;
        });

        gameDefinitions.RemoveUndescribed();
        gameDefinitions.UpdateGameDefinition(constants);
    }

    GameDesignDefinition? ConvertDefinition(PackedDto? packed)
    {
        if (packed is null)
        {
            CoreLogger.Error($"failed to cast {nameof(GameDesignResponse)} content entry ''");
            return null;
        }

        if (DataMapper.Unpack(packed) is not { } record)
        {
            CoreLogger.Error(LoggerGame.Game_Boot, $"Failed to unpack PackedDto '{packed.typeUid}'");
            return null;
        }

        if (!converterFunctions.TryGetValue(record.GetType(), out var convert))
        {
            CoreLogger.Error(
                LoggerGame.Game_Definitions, $"{nameof(DefinitionConverterService)}::{nameof(ConvertDefinition)} -- No converter func found for {packed.typeUid}");
            return null;
        }

        try
        {
            var definition = convert(record);
            definition.IsDescribed = true;
            return definition;
        }
        catch (Exception exception)
        {
            CoreLogger.Error(LoggerGame.Game_Definitions, $"Left out: {packed.typeUid} {packed.data}");
            CoreLogger.Exception(LoggerGame.Game_Definitions, exception);
            return null;
        }
    }
}
