using Quorvel.Data;

namespace Quorvel.Records;

/// <summary>Converts the groups of balancing values that features read by name.</summary>
public sealed class GlobalConstantsConverterService(IGameDefinitionDataProvider definitions) : IDefinitionConverterProvider
{
    public void ProvideConverters(Dictionary<Type, DefinitionConverter> converters) =>
        converters.Set<GlobalConstantsDefinitionDto>(Convert);

    public GlobalConstantsDefinition Convert(GlobalConstantsDefinitionDto record)
    {
        var definition = definitions.GetOrCreate<GlobalConstantsDefinition>(record.Id!);
        definition.Update(record.Properties.ConvertAll(property => new Property(property.Property!, property.Value)));
        return definition;
    }
}
