using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Records;

/// <summary>
/// Fills the definition that a record describes. This definition, and those that the record refers to, come
/// from <see cref="IGameDefinitionDataProvider.GetOrCreate{T}"/>. So records may be in any order, and a
/// definition remains the same instance if its record comes again.
/// </summary>
public delegate GameDesignDefinition DefinitionConverter(NakamaDto record);

/// <summary>Provides the converters for the records of one feature.</summary>
public interface IDefinitionConverterProvider
{
    void ProvideConverters(Dictionary<Type, DefinitionConverter> converters);
}

public static class DefinitionConverters
{
    /// <summary>If there are several converters for a type of record, the last one is used.</summary>
    public static void Set<TRecord>(this Dictionary<Type, DefinitionConverter> converters, Func<TRecord, GameDesignDefinition> convert)
        where TRecord : NakamaDto => converters[typeof(TRecord)] = record => convert((TRecord)record);
}

/// <summary>Converts records of the game design to definitions. A faulty record is left out, but doesn't prevent the game from starting.</summary>
public sealed class DefinitionConverterService
{
    // Yields a frame after each batch.
    const int BatchSize = 300;

    readonly Dictionary<Type, DefinitionConverter> converterFunctions = [];

    public DefinitionConverterService(IReadOnlyList<IDefinitionConverterProvider> providers)
    {
        foreach (var provider in providers)
            provider.ProvideConverters(converterFunctions);
    }

    /// <summary>Converts the whole game design and completes the update.</summary>
    public async Task ConvertDefinitions(IEnumerable<PackedDto?> content, IGameDefinitionService gameDefinitions)
    {
        ConstantsDefinition? constants = null;
        await AsyncHelper.ForEach<PackedDto?>(content, BatchSize, packed =>
        {
            // If there are several records of constants, the first one is used.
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
            CoreLogger.Error(LoggerGame.Game_Definitions, $"Skipped: {packed.typeUid} {packed.data}");
            CoreLogger.Exception(LoggerGame.Game_Definitions, exception);
            return null;
        }
    }
}
