using Quorvel.Data;

namespace Quorvel.Records;

public sealed class PlayerConverterService(IGameDefinitionDataProvider definitions) : IDefinitionConverterProvider
{
    public void ProvideConverters(Dictionary<Type, DefinitionConverter> converters) =>
        converters.Set<PlayerInitDefinitionDto>(record => definitions.GetOrCreate<PlayerInitDefinition>(record.Id!));

    public static PlayerInfoVO Convert(PlayerInfoDto record) => new()
    {
        PlayerId = new PlayerId(record.Id!),
        Name = record.Name,
        PortraitId = record.PortraitId,
        Locale = record.Locale,
    };

    public static PlayerDetailsVO Convert(PlayerDetailsDto record) => new()
    {
        PlayerId = new PlayerId(record.Id!),
        Name = record.Name,
        PortraitId = record.PortraitId,
        AllianceId = record.AllianceId,
        AllianceName = record.AllianceName,
        IconId = record.IconId,
        CrestId = record.CrestId,
    };

    /// <summary>Omits unlocked placeholders that don't stand for a good.</summary>
    public static PlayerSpecific Convert(PlayerSpecificDto record) => new()
    {
        Goods = new Dictionary<string, string>(record.Goods),
        UnlockedGoods = [.. record.UnlockedGoods.Where(record.Goods.ContainsKey).Select(id => record.Goods[id])],
    };
}
