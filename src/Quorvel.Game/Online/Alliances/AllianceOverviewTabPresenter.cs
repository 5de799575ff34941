using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Online;

/// <summary>The banner above all tabs, and the tab with the alliance's details.</summary>
public sealed class AllianceOverviewTabPresenter : SubPresenter
{
    const string LabelFormat = "<uppercase>{0}:</uppercase> <br><size=42>{1}</size>";

    /// <summary>The part that is hidden in the other tabs.</summary>
    [Authored] SceneObject page = null!;
    [Authored] Text allianceNameLabel = null!;
    [Authored] Text allianceRankingLabel = null!;
    [Authored] Text headerMemberCountLabel = null!;
    [Authored] AllianceBannerView allianceBanner = null!;
    [Authored] Text leaderLabel = null!;
    [Authored] Text memberCountLabel = null!;
    [Authored] Text admissionTypeLabel = null!;
    [Authored] Text languageLabel = null!;
    [Authored] Text descriptionHeader = null!;
    [Authored] Text descriptionLabel = null!;
    [Authored] DefaultButton editAllianceButton = null!;
    [Authored] DefaultButton changeAllianceBannerButton = null!;

    [Inject] readonly IAllianceDataProvider alliances = null!;
    [Inject] readonly IAllianceService service = null!;
    [Inject] readonly IPlayersDataProvider players = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IconFactory icons = null!;

    public Action? OnLeaveAlliance { get; set; }
    public Action? OnEditAlliance { get; set; }
    public Action? OnEditAllianceBanner { get; set; }
    public Action? OnOpenAllianceRanking { get; set; }

    protected internal override void OnOpening()
    {
        messageHub.Subscribe<AllianceMessages.AllianceUpdatedMessage>(message => Show(message.CurrentAllianceVO.AllianceSettings), this);
        messageHub.Subscribe<AllianceMessages.AllianceMembersUpdatedMessage>(message => ShowMembers(message.Alliance), this);
        messageHub.Subscribe<AllianceMessages.AllianceMemberUpdatedMessage>(_ => ShowMembers(alliances.Alliance!), this);
        messageHub.Subscribe<AllianceMessages.AllianceMemberRoleUpdatedMessage>(_ => ShowOwn(), this);
        ShowOwn();
    }

    protected internal override void OnClosed() => messageHub.UnsubscribeAll(this);

    public void SetShown(bool isShown) => page.SetActive(isShown);

    void ShowOwn()
    {
        if (alliances.Alliance is not { } alliance)
            return;
        Show(alliance.AllianceSettings);
        ShowMembers(alliance);
    }

    /// <summary>Shows a new alliance before the server has answered: its founder is its leader and only member.</summary>
    public void SetInitialData(AllianceSettingsVO settings)
    {
        Show(settings);
        ShowMemberCount(Text.Escape(players.GetPlayerDisplayName() ?? ""), alliances.Alliance?.MemberCount ?? 1);
        SetAllianceEditingFunctionality(admin: true);
    }

    void Show(AllianceSettingsVO settings)
    {
        allianceNameLabel.Content = $"<uppercase>{Text.Escape(settings.Name)}</uppercase>";
        // Alliances aren't ranked yet.
        allianceRankingLabel.Content = alliances.Alliance is { Rank: > 0 } ranked ? NumberLocalization.ToSimpleValue(ranked.Rank) : "–";
        allianceBanner.SetIconAndCrest(icons, settings.IconId, settings.CrestId, animate: false);
        admissionTypeLabel.Content = Label(LocaKeys.Base.AlliancePanel.AdmissionType, Loca.GetAllianceAdmissionType(settings.AdmissionType));
        languageLabel.Content = Label(LocaKeys.Base.OptionsPopup.LanguageLabel, Loca.GetLocaleName(settings.Locale));
        descriptionHeader.Content = Loca.GetText(LocaKeys.Base.Generic.Description) + ":";
        descriptionLabel.Content = Text.Escape(settings.Description);
    }

    void ShowMembers(AllianceVO alliance)
    {
        var leader = alliance.AllianceMemberVos?.Values.FirstOrDefault(member => member.RoleDefinition.IsAllianceLeader);
        ShowMemberCount(leader?.PlayerInfoVO.GetShownName() ?? "", alliance.MemberCount);
        SetAllianceEditingFunctionality(admin: false);
    }

    void ShowMemberCount(string leader, int members)
    {
        leaderLabel.Content = Label(LocaKeys.Base.AlliancePanel.AllianceLeader, leader);
        headerMemberCountLabel.Content = alliances.GetMemberCount(members);
        memberCountLabel.Content = Label(LocaKeys.Base.Generic.Members, alliances.GetMemberCount(members));
    }

    static string Label(string key, string value) => string.Format(System.Globalization.CultureInfo.InvariantCulture, LabelFormat, Loca.GetText(key), value);

    void SetAllianceEditingFunctionality(bool admin)
    {
        bool mayEdit = admin || (alliances.GetAllianceMember(players.GetOwnPlayer().PlayerId)?.IsAllowed(AllianceActions.SettingsChange) ?? false);
        editAllianceButton.Owner.SetActive(mayEdit);
        changeAllianceBannerButton.Owner.SetActive(mayEdit);
    }

    [AuthoredAction] public void Edit() => OnEditAlliance?.Invoke();
    [AuthoredAction] public void EditBanner() => OnEditAllianceBanner?.Invoke();
    [AuthoredAction] public void OpenRanking() => OnOpenAllianceRanking?.Invoke();

    [AuthoredAction]
    public void Leave() => messageHub.Ask(
        LocaKeys.Base.AlliancePanel.LeaveAllianceTitle,
        Loca.GetText(LocaKeys.Base.AlliancePanel.LeaveAllianceDesc, [Text.Escape(alliances.Alliance?.AllianceSettings.Name ?? "")]),
        () =>
        {
            service.LeaveAlliance();
            OnLeaveAlliance?.Invoke();
        });
}
