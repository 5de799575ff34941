using Quorvel.Data;

namespace Quorvel.Records;

/// <summary>Converts the constants of the whole game. Unlike other definitions, they are stored as a single instance.</summary>
public sealed class ConstantsConverterService : IDefinitionConverterProvider
{
    public void ProvideConverters(Dictionary<Type, DefinitionConverter> converters) => converters.Set<ConstantsDefinitionDto>(Convert);

    static ConstantsDefinition Convert(ConstantsDefinitionDto record)
    {
        if (record is not { PlayerName: { } playerName, Crm: { } crm })
            throw new InvalidDataException($"The constants {record.Id} are incomplete.");

        return new ConstantsDefinition(record.Id!)
        {
            PlayerNameConstants = new PlayerNameConstantsDefinition
            {
                PlayerNameMinLength = playerName.MinLength,
                PlayerNameMaxLength = playerName.MaxLength,
                PlayerNamePattern = playerName.Pattern ?? "",
            },
            CrmConstants = new CrmConstantsDefinition
            {
                PollInterval = crm.PollInterval,
                MaxContentFetchDelay = crm.MaxContentFetchDelay,
                MaxInstantContentFetchDelay = crm.MaxInstantContentFetchDelay,
            },
        };
    }
}
