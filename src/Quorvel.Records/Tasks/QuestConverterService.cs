using Quorvel.Data;
using Quorvel.Data.Tasks;

namespace Quorvel.Records;

/// <summary>Converts the stages of the career, and the player's progress in them.</summary>
public sealed class QuestConverterService(
    IGameDefinitionDataProvider definitions,
    TaskConverterService tasks,
    RewardConverterService rewards) : IDefinitionConverterProvider
{
    public void ProvideConverters(Dictionary<Type, DefinitionConverter> converters) => converters.Set<QuestlineDefinitionDto>(Convert);

    public QuestlineDefinition Convert(QuestlineDefinitionDto record)
    {
        var definition = definitions.GetOrCreate<QuestlineDefinition>(record.Id!);
        definition.Update(record.Order, ConvertTasks(record.Tasks), rewards.GetConvertedRewards(record.Rewards));
        return definition;
    }

    public QuestlineVO Convert(QuestlineDto record) => new(
        definitions.GetOrCreate<QuestlineDefinition>(record.DefinitionId!),
        record.State,
        PoolTaskConverterService.Convert(record.Progress));

    List<QuestTaskDefinition> ConvertTasks(List<QuestTaskDefinitionDto> records)
    {
        var converted = new List<QuestTaskDefinition>();
        foreach (var record in records)
        {
            if (tasks.Convert(record.Task) is { } task)
                converted.Add(new QuestTaskDefinition(task, rewards.GetConvertedRewards(record.Rewards)));
        }

        return converted;
    }
}
