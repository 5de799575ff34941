using Quorvel.Data;
using Quorvel.Data.Tasks;

namespace Quorvel.Records;

/// <summary>The tasks that a player has from the pools, and how far he is.</summary>
public sealed class PoolTaskConverterService(IGameDefinitionDataProvider definitions)
{
    public PoolTaskVO Convert(PoolTaskDto record) => new(definitions.GetOrCreate<TaskPoolEntryDefinition>(record.TaskPoolEntryDefinitionId!))
    {
        PlayerId = record.PlayerId,
        PoolType = record.PoolType,
        IsPremium = record.IsPremium,
        Progress = Convert(record.Progress),
    };

    public static Dictionary<string, TaskProgressionEntry> Convert(Dictionary<string, TaskProgressEntryDto> progress) =>
        progress.ToDictionary(entry => entry.Key, entry => new TaskProgressionEntry(entry.Value.ProgressValue, entry.Value.State));
}
