using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Online;

public enum AlliancePanelTab
{
    Overview = 0,
    Members = 1,
    Applications = 2,
}

/// <param name="AllianceSettings">What was just founded or changed: the server's word may still be on its way.</param>
public sealed record AlliancePanelUiData(AlliancePanelTab TargetTab, AllianceSettingsVO? AllianceSettings = null) : IUiData<AlliancePanelUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.AlliancePanel;
    public static AlliancePanelUiData Sample => new(AlliancePanelTab.Members);
}

static class AllianceScreens
{
    /// <summary>Asks before something that cannot be undone.</summary>
    public static void Ask(this IMessageHubService messageHub, string headline, string message, Action onYes, string no = LocaKeys.Base.Generic.Cancel) =>
        messageHub.Publish(new ConfirmationMessages.ShowConfirmationMessage(
            Loca.GetText(headline), message, Loca.GetText(LocaKeys.Base.Generic.Yes), Loca.GetText(no), onYes, CancelAction: null));

    public static void UpdateNavigation(this IMessageHubService messageHub, string title, Action goBack) =>
        messageHub.Publish(new UiMessages.UpdateNavigationBar(Loca.GetText(title), goBack));

    /// <summary>Players give the names, and nothing in one changes a label.</summary>
    public static string GetShownName(this PlayerInfoVO player) => Text.Escape(player.Name ?? "");

    public static string GetMemberCount(this IAllianceDataProvider alliances, int members) =>
        $"{members}/{alliances.GetAllianceConfigurationDefinition().MaxMembersCount}";
}

/// <summary>The player's alliance: what it is, who belongs to it, and who would like to.</summary>
public sealed class AlliancePanelPresenter : UiPresenter<AlliancePanelUiData>
{
    [Authored] TabButtonView overviewTabButton = null!;
    [Authored] TabButtonView membersTabButton = null!;
    [Authored] TabButtonView applicationsTabButton = null!;
    [Authored] AllianceOverviewTabPresenter allianceOverviewTabPresenter = null!;
    [Authored] AllianceMembersTabPresenter allianceMembersTabPresenter = null!;
    [Authored] AllianceApplicationsTabPresenter allianceApplicationsTabPresenter = null!;

    [Inject] readonly IAllianceDataProvider alliances = null!;
    [Inject] readonly IAllianceService service = null!;
    [Inject] readonly IPlayersDataProvider players = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IUiService ui = null!;

    TabButtonView? selected;

    protected override void OnLoaded()
    {
        overviewTabButton.OnClick += _ => SelectTab(AlliancePanelTab.Overview);
        membersTabButton.OnClick += _ => SelectTab(AlliancePanelTab.Members);
        applicationsTabButton.OnClick += _ => SelectTab(AlliancePanelTab.Applications);
        allianceOverviewTabPresenter.OnLeaveAlliance = () => LeaveFor(() => ui.OpenUi(UiViews.Catalogue.AllianceLandingPanel));
        allianceOverviewTabPresenter.OnEditAlliance = () => LeaveFor(() => ui.Open(new AllianceSetDetailsUiData(alliances.Alliance?.AllianceSettings, IsUpdate: true)));
        allianceOverviewTabPresenter.OnEditAllianceBanner = () => LeaveFor(() => ui.Open(new AllianceSetBannerUiData(alliances.Alliance!.AllianceSettings, IsUpdate: true)));
        allianceOverviewTabPresenter.OnOpenAllianceRanking = Close;
    }

    void LeaveFor(Action openNext)
    {
        Close();
        openNext();
    }

    protected override void OnOpening()
    {
        messageHub.Subscribe<AllianceMessages.OwnPlayerKickedFromAlliance>(_ => GoBack(), this);
        messageHub.Subscribe<AllianceMessages.AllianceApplicationUpdated>(_ => UpdateApplicationsTabButton(), this);
        messageHub.Subscribe<AllianceMessages.AllianceMembersUpdatedMessage>(_ => UpdateApplicationsTabButton(), this);
        messageHub.UpdateNavigation(LocaKeys.Base.AlliancePanel.NavBarTitle, GoBack);
        UpdateApplicationsTabButton();
    }

    protected override void OnSetInitialData()
    {
        SelectTab(UiData?.TargetTab ?? AlliancePanelTab.Members);
        if (UiData is { TargetTab: AlliancePanelTab.Overview, AllianceSettings: { } settings })
            allianceOverviewTabPresenter.SetInitialData(settings);
    }

    protected override void OnClosing() => CloseAllTabs();
    protected override void OnClosed() => messageHub.UnsubscribeAll(this);

    void SelectTab(AlliancePanelTab tab)
    {
        var button = tab switch
        {
            AlliancePanelTab.Overview => overviewTabButton,
            AlliancePanelTab.Members => membersTabButton,
            _ => applicationsTabButton,
        };
        if (button == selected)
            return;
        CloseAllTabs();
        selected = button;
        button.SetSelected(true);
        button.SetNotification(false);
        allianceOverviewTabPresenter.SetShown(tab == AlliancePanelTab.Overview);
        allianceMembersTabPresenter.Owner.SetActive(tab == AlliancePanelTab.Members);
        allianceApplicationsTabPresenter.Owner.SetActive(tab == AlliancePanelTab.Applications);
    }

    void CloseAllTabs()
    {
        foreach (var button in (TabButtonView[])[overviewTabButton, membersTabButton, applicationsTabButton])
            button.SetSelected(false);
        service.ClearNotifications();
        allianceMembersTabPresenter.ClosePopover();
        selected = null;
    }

    /// <summary>Only for those who may decide, and only where somebody can knock.</summary>
    void UpdateApplicationsTabButton()
    {
        bool isAvailable = alliances.CanAcceptApplications(players.GetOwnPlayer().PlayerId)
            && alliances.Alliance!.AllianceSettings.AdmissionType == AllianceAdmissionType.Request;
        applicationsTabButton.Owner.SetActive(isAvailable);
        applicationsTabButton.SetNotificationNumber(isAvailable && applicationsTabButton != selected ? alliances.GetApplicationCount() : 0);
        service.ClearNotifications();
    }

    [AuthoredAction]
    public void GoBack()
    {
        Close();
        messageHub.Publish(new GameStateMessages.ChangeStateMessage(GameStateEvents.SwitchToDefaultState));
    }
}

/// <summary>The banner above all tabs, and the page that tells the rest about the alliance.</summary>
public sealed class AllianceOverviewTabPresenter : SubPresenter
{
    const string LabelFormat = "<uppercase>{0}:</uppercase> <br><size=42>{1}</size>";

    /// <summary>The part that only this tab shows.</summary>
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

    /// <summary>Right after the founding, when the server has not yet answered: the founder leads, and is alone.</summary>
    public void SetInitialData(AllianceSettingsVO settings)
    {
        Show(settings);
        ShowMemberCount(Text.Escape(players.GetPlayerDisplayName() ?? ""), alliances.Alliance?.MemberCount ?? 1);
        SetAllianceEditingFunctionality(admin: true);
    }

    void Show(AllianceSettingsVO settings)
    {
        allianceNameLabel.Content = $"<uppercase>{Text.Escape(settings.Name)}</uppercase>";
        // Nobody ranks alliances so far.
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

/// <summary>Everybody at the table, the best first.</summary>
public sealed class AllianceMembersTabPresenter : SubPresenter
{
    [Authored] RowList members = null!;
    [Authored] PlayerContextPopoverPresenter playerContextPopoverPresenter = null!;

    [Inject] readonly IAllianceDataProvider alliances = null!;
    [Inject] readonly IPlayersDataProvider players = null!;
    [Inject] readonly IMessageHubService messageHub = null!;

    protected internal override void OnOpening()
    {
        messageHub.Subscribe<AllianceMessages.AllianceMembersUpdatedMessage>(_ => ShowMembers(), this);
        messageHub.Subscribe<AllianceMessages.AllianceMemberUpdatedMessage>(_ => ShowMembers(), this);
        messageHub.Subscribe<AllianceMessages.AllianceMemberRoleUpdatedMessage>(_ => ShowMembers(), this);
        messageHub.Subscribe<AllianceMessages.AllianceUpdatedMessage>(_ => ShowMembers(), this);
        ShowMembers();
    }

    protected internal override void OnClosed() => messageHub.UnsubscribeAll(this);

    void ShowMembers()
    {
        var own = players.GetOwnPlayer().PlayerId;
        int rank = 0;
        members.Show<AllianceMemberItemView, AllianceMemberVO>(
            [.. (alliances.Alliance?.AllianceMemberVos?.Values ?? Enumerable.Empty<AllianceMemberVO>())
                .OrderByDescending(member => member.Points).ThenBy(member => member.PlayerInfoVO.Name, StringComparer.CurrentCulture)],
            (row, member) => row.SetData(++rank, member.PlayerInfoVO.PlayerId == own, member, alliances.GetLastActivity(member.PlayerInfoVO.PlayerId), OpenPopover));
    }

    void OpenPopover(UiBehaviour row, AllianceMemberVO member)
    {
        var self = alliances.GetAllianceMember(players.GetOwnPlayer().PlayerId);
        bool mayManage = self is not null && (self.IsAllowed(AllianceActions.Kick) || self.IsAllowed(AllianceActions.RoleChange));
        playerContextPopoverPresenter.TryOpen(new(
            row.Rect, member.PlayerInfoVO.PlayerId, mayManage ? PlayerContextParams.ButtonState.Active : PlayerContextParams.ButtonState.Invisible));
    }

    public void ClosePopover() => playerContextPopoverPresenter.Close();
}

public sealed class AllianceMemberItemView : UiBehaviour
{
    /// <summary>From "just here" to "gone for long".</summary>
    [Authored] List<Color> activityColors = [];
    [Authored] ImageStateSelector medal = null!;
    [Authored] SceneObject plainRank = null!;
    [Authored] Text rankText = null!;
    [Authored] Image playerPortrait = null!;
    [Authored] Text nameText = null!;
    [Authored] Image leaderIcon = null!;
    [Authored] Text languageText = null!;
    [Authored] Text pointsText = null!;
    [Authored] SceneObject ownPlayerMarker = null!;
    [Authored] SceneObject onlineIndicator = null!;
    [Authored] Image onlineIndicatorBackground = null!;
    [Authored] Text onlineIndicatorLabel = null!;

    [Inject] readonly IconFactory icons = null!;

    Action? onClick;

    public void SetData(int rank, bool isOwnPlayer, AllianceMemberVO member, AllianceMemberLastActivity activity, Action<UiBehaviour, AllianceMemberVO> onTapped)
    {
        onClick = () => onTapped(this, member);
        bool hasMedal = rank <= medal.AvailableStates;
        medal.Owner.SetActive(hasMedal);
        plainRank.SetActive(!hasMedal);
        if (hasMedal)
            medal.SetState(rank - 1);
        rankText.SetFormatted("{0}", rank);
        pointsText.SetFormatted("{0}", member.Points);
        ownPlayerMarker.SetActive(isOwnPlayer);
        playerPortrait.Sprite = icons.GetPlayerPortrait(member.PlayerInfoVO.PortraitId);
        nameText.Content = PlayerInfoView.GetFormattedPlayerName(member.PlayerInfoVO.Name, isOwnPlayer);
        languageText.Content = Loca.GetLocaleName(member.PlayerInfoVO.Locale ?? "");

        bool hasRole = member.RoleDefinition.Permissions.Count > 0;
        leaderIcon.Owner.SetActive(hasRole);
        if (hasRole)
            leaderIcon.Sprite = icons.GetRoleIcon(member.RoleDefinition.DefinitionId);
        ShowActivity(activity);
        Layout.Rebuild(Rect);
    }

    void ShowActivity(AllianceMemberLastActivity activity)
    {
        onlineIndicator.SetActive(activity != AllianceMemberLastActivity.Hidden);
        if (activity == AllianceMemberLastActivity.Hidden)
            return;
        onlineIndicatorBackground.Color = activityColors[(int)activity - 1];
        var (key, days) = activity switch
        {
            AllianceMemberLastActivity.Short => (LocaKeys.Base.AlliancePanel.LastOnlineLessThanDays, AllianceModel.LastSeenMaxDaysShort),
            AllianceMemberLastActivity.Medium => (LocaKeys.Base.AlliancePanel.LastOnlineLessThanDays, AllianceModel.LastSeenMaxDaysMedium),
            AllianceMemberLastActivity.Long => (LocaKeys.Base.AlliancePanel.LastOnlineLessThanDays, AllianceModel.LastSeenMaxDaysLong),
            _ => (LocaKeys.Base.AlliancePanel.LastOnlineMoreThanDays, AllianceModel.LastSeenMaxDaysLong),
        };
        onlineIndicatorLabel.Content = Loca.GetText(key, [NumberLocalization.ToSimpleValue(days)]);
    }

    [AuthoredAction] public void Tap() => onClick?.Invoke();
}

/// <summary>Who knocks at the door.</summary>
public sealed class AllianceApplicationsTabPresenter : SubPresenter
{
    [Authored] RowList applications = null!;
    [Authored] SceneObject columnHeaders = null!;
    [Authored] SceneObject noApplicationsLabel = null!;

    [Inject] readonly IAllianceDataProvider alliances = null!;
    [Inject] readonly IAllianceService service = null!;
    [Inject] readonly IMessageHubService messageHub = null!;

    protected internal override void OnOpening()
    {
        messageHub.Subscribe<AllianceMessages.AllianceApplicationUpdated>(_ => ShowApplications(), this);
        ShowApplications();
    }

    protected internal override void OnClosed() => messageHub.UnsubscribeAll(this);

    void ShowApplications()
    {
        // Who came last stands on top.
        List<AllianceApplicationVO> all = alliances.GetAllApplications() ?? [];
        all.Reverse();
        applications.Show<AllianceApplicationItemView, AllianceApplicationVO>(all, (row, application) => row.SetData(application, Accept, Reject));
        columnHeaders.SetActive(all.Count > 0);
        noApplicationsLabel.SetActive(all.Count == 0);
    }

    void Accept(AllianceApplicationVO application)
    {
        if (alliances.Alliance!.MemberCount >= alliances.GetAllianceConfigurationDefinition().MaxMembersCount)
            messageHub.Publish(new FloatingTextMessages.SpawnFloatingTextMessage(LocaKeys.Base.AlliancePanel.CantAcceptAllianceIsFull));
        else
            messageHub.Ask(
                LocaKeys.Base.AlliancePanel.AcceptApplicationTitle,
                Loca.GetText(LocaKeys.Base.AlliancePanel.AcceptApplicationDesc, [application.PlayerInfo.GetShownName()]),
                () => service.SendAllianceAcceptApplicationRequest(application));
    }

    void Reject(AllianceApplicationVO application) => messageHub.Ask(
        LocaKeys.Base.AlliancePanel.RejectApplicationTitle,
        Loca.GetText(LocaKeys.Base.AlliancePanel.RejectApplicationDesc, [application.PlayerInfo.GetShownName()]),
        () => service.SendAllianceRejectApplicationRequest(application));
}

public sealed class AllianceApplicationItemView : Component
{
    [Authored] Text playerName = null!;
    [Authored] Text playerLocale = null!;
    [Authored] Image playerPortrait = null!;

    [Inject] readonly IconFactory icons = null!;

    Action? accept, reject;

    public void SetData(AllianceApplicationVO application, Action<AllianceApplicationVO> onAccept, Action<AllianceApplicationVO> onReject)
    {
        (accept, reject) = (() => onAccept(application), () => onReject(application));
        playerName.Content = application.PlayerInfo.GetShownName();
        playerLocale.Content = Loca.GetLocaleName(application.PlayerInfo.Locale ?? "");
        playerPortrait.Sprite = icons.GetPlayerPortrait(application.PlayerInfo.PortraitId);
    }

    [AuthoredAction] public void Accept() => accept?.Invoke();
    [AuthoredAction] public void Reject() => reject?.Invoke();
}
