using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Records;

/// <param name="deviceClock">The game's clock. If null, the system's clock is used.</param>
public sealed class AllianceConverterService(
    IGameDefinitionDataProvider definitions, ResourcesConverterService resources, IDateTimeWrapper? deviceClock = null) : IDefinitionConverterProvider
{
    public void ProvideConverters(Dictionary<Type, DefinitionConverter> converters)
    {
        converters.Set<AllianceConfigurationDefinitionDto>(Convert);
        converters.Set<RoleDefinitionDto>(Convert);
    }

    public AllianceConfigurationDefinition Convert(AllianceConfigurationDefinitionDto record)
    {
        var definition = definitions.GetOrCreate<AllianceConfigurationDefinition>(record.DefinitionId!);
        definition.MaxMembersCount = record.MaxMembersCount;
        definition.Costs = resources.Convert(record.Cost);
        return definition;
    }

    /// <summary>Also converts the roles below it.</summary>
    public AllianceMemberRoleDefinition Convert(RoleDefinitionDto record)
    {
        var definition = definitions.GetOrCreate<AllianceMemberRoleDefinition>(record.DefinitionId!);
        definition.Permissions = [.. record.Permission];
        definition.LowerRank = record.LowerRank is { } lower ? Convert(lower) : null;
        definition.IsDescribed = true;
        return definition;
    }

    public static AllianceSettingsVO Convert(AllianceSettingsDto record) => new()
    {
        Name = record.Name ?? "",
        Description = record.Description ?? "",
        Locale = record.Locale ?? "",
        IconId = record.IconId,
        CrestId = record.CrestId,
        AdmissionType = record.Admission,
    };

    public static AllianceVO Convert(AllianceDto record)
    {
        var alliance = new AllianceVO
        {
            AllianceId = record.AllianceId,
            MemberCount = record.MembersCount,
            AllianceSettings = Convert(record.Settings!),
        };

        // If a player has applied twice, the later application is used.
        foreach (var application in record.Applications)
        {
            var player = PlayerConverterService.Convert(application.ApplyingPlayer!);
            alliance.ApplicationsByPlayerId[player.PlayerId] = new AllianceApplicationVO
            {
                AllianceId = record.AllianceId,
                PlayerInfo = player,
                ApplicationState = AllianceApplicationState.Active,
            };
        }

        return alliance;
    }

    public AllianceWithLeaderVO Convert(AllianceWithLeaderDto record) => new()
    {
        AllianceId = record.Alliance!.AllianceId,
        MemberCount = record.Alliance.MembersCount,
        AllianceSettings = Convert(record.Alliance.Settings!),
        Leader = Convert(record.Leader!),
        HasApplied = record.HasApplied,
    };

    public AllianceMemberVO Convert(AllianceMemberDto record) => new()
    {
        PlayerInfoVO = PlayerConverterService.Convert(record.PlayerProfile!),
        RoleDefinition = Convert(record.Role!),
        Points = record.Points,
        JoinedAt = record.JoinedAt,
        LastSeenOnline = (deviceClock?.UtcNow ?? DateTime.UtcNow) - TimeSpan.FromSeconds(record.LastSeenOnlineInSeconds),
    };

    public static AllianceApplicationVO Convert(AllianceApplicationPushDto record) => new()
    {
        AllianceId = record.AllianceId,
        PlayerInfo = PlayerConverterService.Convert(record.ApplyingPlayer!),
        ApplicationState = record.State,
    };
}
