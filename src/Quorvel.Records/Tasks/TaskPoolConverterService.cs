using Quorvel.Data;
using Quorvel.Data.Tasks;

namespace Quorvel.Records;

/// <summary>Converts the tasks with which the pools are filled.</summary>
public sealed class TaskPoolConverterService(
    IGameDefinitionDataProvider definitions,
    TaskConverterService tasks,
    RewardConverterService rewards) : IDefinitionConverterProvider
{
    public void ProvideConverters(Dictionary<Type, DefinitionConverter> converters) => converters.Set<TaskPoolEntryDefinitionDto>(Convert);

    public TaskPoolEntryDefinition Convert(TaskPoolEntryDefinitionDto record)
    {
        var definition = definitions.GetOrCreate<TaskPoolEntryDefinition>(record.Id!);
        definition.Update(
            record.PoolId ?? "",
            record.TrophiesMin,
            record.TrophiesMax,
            tasks.Convert(record.TaskDefinition),
            rewards.GetConvertedRewards(record.Rewards));
        return definition;
    }
}
