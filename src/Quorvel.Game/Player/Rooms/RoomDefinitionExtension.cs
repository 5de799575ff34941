using Quorvel.Data;
using Quorvel.Localization;

namespace Quorvel.Rooms;

public static class RoomDefinitionExtension
{
    public static string GetLocalizedName(this RoomDefinition definition) =>
        Loca.GetText($"{LocaKeys.Features.Rooms.Names.NamesKey}.{definition.DefinitionId}");
    public static string GetLocalizedDescription(this RoomDefinition definition) =>
        Loca.GetText($"{LocaKeys.Features.Rooms.Descriptions.DescriptionsKey}.{definition.DefinitionId}");
    public static string GetLocalizedHeadline(this RoomDefinition definition) =>
        Loca.GetText($"{LocaKeys.Features.Rooms.Headline.HeadlineKey}.{definition.DefinitionId}");
}
