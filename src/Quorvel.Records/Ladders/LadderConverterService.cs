using Quorvel.Data;

namespace Quorvel.Records;

public sealed class LadderConverterService(IGameDefinitionDataProvider definitions, RewardConverterService rewards)
    : IDefinitionConverterProvider
{
    public void ProvideConverters(Dictionary<Type, DefinitionConverter> converters) => converters.Set<LadderDefinitionDto>(Convert);

    public LadderDefinition Convert(LadderDefinitionDto record)
    {
        var definition = definitions.GetOrCreate<LadderDefinition>(record.Id!);
        definition.Update(
            definitions.GetOrCreate<ResourceDefinition>(record.RequiredResourceType!),
            record.Steps.Select((step, index) =>
                new LadderStep(step.Id!, index, step.RequiredResourceAmount, rewards.GetConvertedRewards(step.Rewards))),
            record.Duration);
        return definition;
    }
}

public sealed class LadderResourceTraitConverter : ITraitConverter
{
    public void ProvideConverters(Dictionary<Type, TraitConverter> converters) =>
        converters.Set<LadderResourceTraitDto>(record => new LadderResourceTrait([.. record.LadderIds]));
}
