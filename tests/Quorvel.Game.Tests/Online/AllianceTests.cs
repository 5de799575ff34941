using Quorvel.Data;
using Quorvel.Online;
using Quorvel.Records;

namespace Quorvel.Tests.Online;

/// <summary>Tests how the server's messages change the alliance, in any order of arrival.</summary>
public sealed class AllianceTests : OnlineGame
{
    const long Own = 7;
    static string Me => PlayerService.OFFLINE_PLAYER_ID;

    static IAllianceDataProvider Data => Resolve<IAllianceDataProvider>();
    static IAllianceService Service => Resolve<IAllianceService>();

    static readonly RoleDefinitionDto
        trainee = new() { DefinitionId = "allianceTrainee" },
        minister = new() { DefinitionId = "allianceMinister", Permission = [AllianceActions.ManageApplications, AllianceActions.Kick], LowerRank = trainee },
        leader = new()
        {
            DefinitionId = "allianceLeader", LowerRank = minister,
            Permission = [AllianceActions.ManageApplications, AllianceActions.Kick, AllianceActions.RoleChange, AllianceActions.SettingsChange],
        };

    static AllianceMemberDto Member(string id, RoleDefinitionDto role, double daysAway = 0) => new()
    {
        Role = role, PlayerProfile = new() { Id = id, Name = id }, LastSeenOnlineInSeconds = (long)TimeSpan.FromDays(daysAway).TotalSeconds,
    };

    static AlliancePush Alliance(long id = Own, int members = 3, string name = "Ladles") => new()
    {
        Alliance = new() { AllianceId = id, MembersCount = members, Settings = new() { Name = name, Admission = AllianceAdmissionType.Request } },
    };

    static AllianceMembersResponse Members(params AllianceMemberDto[] members) => new() { AllianceId = Own, Members = [.. members] };

    static AllianceApplicationPushDto Application(string id, AllianceApplicationState state = AllianceApplicationState.Active) =>
        new() { AllianceId = Own, ApplyingPlayer = new() { Id = id, Name = id }, State = state };

    string Roles => string.Join(' ', Data.Alliance!.AllianceMemberVos!.Values.Select(member => $"{member.PlayerInfoVO.Name}:{member.RoleDefinition.DefinitionId[8..]}"));

    [Fact]
    public void Later_messages_update_the_alliance_and_keep_what_they_omit()
    {
        Take(Application("early"), new AlliancePlayerAddedPush { AllianceId = Own, Member = Member("early", trainee) });
        Assert.False(Data.IsInAlliance() || Data.IsThereNewNotification());

        Take(Alliance(), Members(Member(Me, leader), Member("Pepe", trainee)), Application("Tilda"));
        var alliance = Data.Alliance;
        Take(Alliance(members: 4, name: "Spoons"), new AlliancePlayerAddedPush { AllianceId = Own, Member = Member("Anouk", trainee) });

        Assert.Same(alliance, Data.Alliance);
        Assert.Equal(
            ("Spoons", 4, 3, 1, true),
            (alliance!.AllianceSettings.Name, alliance.MemberCount, alliance.AllianceMemberVos!.Count, Data.GetApplicationCount(), Data.IsThereNewNotification()));

        Take(Application("Tilda", AllianceApplicationState.Canceled), new AlliancePlayerRemovedPush { AllianceId = Own, PlayerId = "Pepe" });
        Assert.Equal((2, 0, false), (alliance.AllianceMemberVos.Count, Data.GetApplicationCount(), Data.IsThereNewNotification()));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Kicked_player_has_no_alliance_even_if_its_members_never_arrived(bool membersCame)
    {
        Take(Alliance());
        if (membersCame)
            Take(Members(Member(Me, leader)));
        int farewells = 0;
        Hub.Subscribe<AllianceMessages.OwnPlayerKickedFromAlliance>(_ => farewells++, this);

        Take(new AlliancePlayerRemovedPush { AllianceId = Own, PlayerId = Me }, new AlliancePlayerNotInAlliancePush());

        Assert.Equal((false, true, 1), (Data.IsInAlliance(), Data.HasBeenKickedFromAlliance, farewells));
    }

    [Fact]
    public void Alliance_always_has_exactly_one_leader()
    {
        Take(Alliance(), Members(Member(Me, leader), Member("Pepe", trainee), Member("Tilda", minister)));
        AllianceMemberVO Of(string id) => Data.GetAllianceMember(new(id))!;
        AllianceMemberRoleDefinition Role(RoleDefinitionDto role) => Resolve<AllianceConverterService>().Convert(role);

        Game.Do(() => Service.ChangeRole(Of("Pepe"), Role(leader)));
        Assert.Equal($"{Me}:Minister Pepe:Leader Tilda:Minister", Roles);
        Game.Do(() => Service.ChangeRole(Of("Pepe"), Role(trainee)));
        Assert.Equal($"{Me}:Leader Pepe:Trainee Tilda:Minister", Roles);
    }

    [Fact]
    public void Only_the_leader_sees_how_long_members_have_been_offline()
    {
        Take(Alliance(), Members(Member(Me, leader), Member("a", trainee, 1.9), Member("b", trainee, 7.9), Member("c", trainee, 13.9), Member("d", trainee, 14.1)));
        string Seen() => string.Join(' ', "abcd".Select(id => Data.GetLastActivity(new(id.ToString()))));

        Assert.Equal("Short Medium Long VeryLong", Seen());
        Take(new AllianceAccountPush { AllianceId = Own, PlayerId = Me, Role = minister });
        Assert.Equal("Hidden Hidden Hidden Hidden", Seen());
    }
}
