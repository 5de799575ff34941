using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Online;
using Quorvel.Records;
using Quorvel.Ui;

namespace Quorvel.Gallery;

/// <summary>Simulates a server's responses, so that the alliance screens have data to show.</summary>
sealed class SampleAlliance(ProtoHandlerService records, AllianceConverterService converter, IUiService ui) : IDisposable
{
    const long Own = 7;

    static readonly RoleDefinitionDto
        trainee = new() { DefinitionId = "allianceTrainee" },
        minister = new() { DefinitionId = "allianceMinister", Permission = [AllianceActions.ManageApplications, AllianceActions.Kick], LowerRank = trainee },
        leader = new()
        {
            DefinitionId = "allianceLeader", LowerRank = minister,
            Permission = [AllianceActions.ManageApplications, AllianceActions.Kick, AllianceActions.RoleChange, AllianceActions.SettingsChange],
        };

    public async Task Arrive()
    {
        converter.Convert(new AllianceConfigurationDefinitionDto
        {
            DefinitionId = "alliances", MaxMembersCount = 30, Cost = [new() { DefinitionId = "gold", Amount = -1000 }],
        });
        ui.UiOpened += Answer;
        await Take(new AlliancePush { Alliance = Alliance(Own, "The Golden Ladles", 18, AllianceAdmissionType.Request, 1, 0) });
        await Take(new AllianceMembersResponse
        {
            AllianceId = Own,
            Members =
            [
                Member("Marla", "de_DE", 642, minister, 1), Member("Rosalind", "en_DK", 581, leader, 0, PlayerService.OFFLINE_PLAYER_ID),
                Member("Pepe", "es_ES", 566, trainee, 5), Member("Ottoline", "en_DK", 498, trainee, 0), Member("Bruno", "it_IT", 455, trainee, 12),
                Member("Tilda", "de_DE", 402, trainee, 1), Member("Anouk", "fr_FR", 377, trainee, 30), Member("Pim", "nl_NL", 341, trainee, 7),
            ],
        });
        foreach (var (name, locale) in (ReadOnlySpan<(string, string)>)[("Gustav", "de_DE"), ("Fenna", "nl_NL")])
            Take(new AllianceApplicationPushDto { AllianceId = Own, ApplyingPlayer = Player(name, locale, name), State = AllianceApplicationState.Active }).Forget();
    }

    public void Dispose() => ui.UiOpened -= Answer;

    /// <summary>Responds to searches for alliances.</summary>
    void Answer(IUiDefinition view, UiLayerDefinition layer)
    {
        if (view != UiViews.Catalogue.AllianceSearchPanel)
            return;
        MainThread.Post(() => Take(new SearchAllianceResponse
        {
            Alliances =
            [
                Found(1, "Knights of Pancake", 12, AllianceAdmissionType.Open, 0, 1), Found(2, "Soup & Sword", 30, AllianceAdmissionType.Request, 3, 2),
                Found(3, "Die Brezelritter", 21, AllianceAdmissionType.Request, 0, 3, hasApplied: true), Found(4, "Carrot Council", 4, AllianceAdmissionType.Closed, 2, 0),
            ],
        }).Forget());
    }

    Task Take(NakamaMessage record) => records.Handle(record, isSocketPush: false, warnIfNotHandled: true);

    static AllianceWithLeaderDto Found(long id, string name, int members, AllianceAdmissionType admission, int icon, int crest, bool hasApplied = false) =>
        new() { Alliance = Alliance(id, name, members, admission, icon, crest), Leader = Member("Ottoline", "en_DK", 1, leader, 0), HasApplied = hasApplied };

    static AllianceDto Alliance(long id, string name, int members, AllianceAdmissionType admission, int icon, int crest) => new()
    {
        AllianceId = id, MembersCount = members,
        Settings = new()
        {
            Name = name, Locale = "en_DK", Admission = admission, IconId = icon, CrestId = crest,
            Description = "Bring a spoon and an appetite. We duel after dinner, share the leftovers and never let a Cheese Thief leave with a full mouth.",
        },
    };

    static AllianceMemberDto Member(string name, string locale, long points, RoleDefinitionDto role, double daysAway, string? id = null) => new()
    {
        Role = role, PlayerProfile = Player(name, locale, id ?? name), Points = points, LastSeenOnlineInSeconds = (long)TimeSpan.FromDays(daysAway).TotalSeconds,
    };

    static PlayerInfoDto Player(string name, string locale, string id) => new() { Id = id, Name = name, Locale = locale, PortraitId = name.Sum(letter => letter) % 8 };
}
