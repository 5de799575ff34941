using Quorvel.Data;

namespace Quorvel.Records;

public sealed class TextValidationConverterService(IGameDefinitionDataProvider definitions) : IDefinitionConverterProvider
{
    public void ProvideConverters(Dictionary<Type, DefinitionConverter> converters) =>
        converters.Set<TextValidationConfigurationDto>(Convert);

    /// <summary>The type of text is the definition's ID.</summary>
    public TextValidationConfigurationDefinition Convert(TextValidationConfigurationDto record)
    {
        var definition = definitions.GetOrCreate<TextValidationConfigurationDefinition>(record.Type!);
        definition.MinLength = record.MinLength;
        definition.MaxLength = record.MaxLength;
        return definition;
    }

    public static TextValidationsResponseVO Convert(TextValidationsResponseDto record) =>
        new(record.Texts.ConvertAll(text => new TextValidationElementResponseVO(text.Type, text.SanitizedText ?? "", text.Error)));
}
