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

/// <param name="AllianceSettings">The settings just created or changed, which the server may not have confirmed yet.</param>
public sealed record AlliancePanelUiData(AlliancePanelTab TargetTab, AllianceSettingsVO? AllianceSettings = null) : IUiData<AlliancePanelUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.AlliancePanel;
    public static AlliancePanelUiData Sample => new(AlliancePanelTab.Members);
}

/// <summary>The player's alliance: its details, members and applications.</summary>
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

    /// <summary>A new alliance uses the founder's input until the server has answered.</summary>
    AllianceSettingsVO? Settings => alliances.Alliance?.AllianceSettings ?? UiData?.AllianceSettings;

    protected override void OnLoaded()
    {
        overviewTabButton.OnClick += _ => SelectTab(AlliancePanelTab.Overview);
        membersTabButton.OnClick += _ => SelectTab(AlliancePanelTab.Members);
        applicationsTabButton.OnClick += _ => SelectTab(AlliancePanelTab.Applications);
        allianceOverviewTabPresenter.OnLeaveAlliance = () => LeaveFor(() => ui.OpenUi(UiViews.Catalogue.AllianceLandingPanel));
        allianceOverviewTabPresenter.OnEditAlliance = () => LeaveFor(() => ui.Open(new AllianceSetDetailsUiData(Settings, IsUpdate: true)));
        allianceOverviewTabPresenter.OnEditAllianceBanner = () => LeaveFor(() => ui.Open(new AllianceSetBannerUiData(Settings!, IsUpdate: true)));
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

    /// <summary>Shows the applications only to members who may accept them, and only if the alliance requires them.</summary>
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
