using Quorvel.Data;
using Quorvel.Data.Tasks;

namespace Quorvel.Records;

/// <summary>Converts the tasks that a player has received from the pools, with their progress.</summary>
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
