using Quorvel.Data;

namespace Quorvel.Records;

public sealed class ShopConverterService(IGameDefinitionDataProvider definitions) : IDefinitionConverterProvider
{
    public void ProvideConverters(Dictionary<Type, DefinitionConverter> converters) => converters.Set<ShopOfferGroupDefinitionDto>(Convert);

    public ShopOfferGroupDefinition Convert(ShopOfferGroupDefinitionDto record)
    {
        var definition = definitions.GetOrCreate<ShopOfferGroupDefinition>(record.Id!);
        definition.QuestGiver = record.QuestGiver ?? "";
        definition.Background = record.Background ?? "";
        return definition;
    }
}
