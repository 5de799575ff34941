using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Online;

/// <summary>Searches for an alliance to join.</summary>
public sealed class AllianceSearchPanelPresenter : UiPresenter
{
    [Authored] InputField searchField = null!;
    [Authored] DefaultButton searchButton = null!;
    [Authored] SceneObject clearSearchTermButton = null!;
    [Authored] Text searchTermLabel = null!;
    [Authored] RowList results = null!;
    [Authored] SceneObject noResultsLabel = null!;
    [Authored] SceneObject loadingSpinner = null!;
    [Authored] AllianceSearchDetailPanelPresenter allianceSearchDetailPanelPresenter = null!;

    [Inject] readonly IAllianceService service = null!;
    [Inject] readonly IAllianceDataProvider alliances = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IUiService ui = null!;

    List<AllianceWithLeaderVO> found = [];
    AllianceWithLeaderVO? selected;
    bool hasJoinedAlliance;

    protected override void OnLoaded() => searchField.OnValueChanged.Add(text => searchButton.SetInteractable(text.Length > 0, desaturateOnDisable: true));

    protected override void OnOpening()
    {
        hasJoinedAlliance = false;
        messageHub.UpdateNavigation(LocaKeys.Base.AllianceSearch.NavBarTitle, GoBack);
        messageHub.Subscribe<AllianceMessages.AllianceSearchMessage>(message => ShowResults(message.Alliances), this);
        messageHub.Subscribe<AllianceMessages.AllianceUpdatedMessage>(message => hasJoinedAlliance |= message.PreviousAllianceVO is null, this);
        messageHub.Subscribe<AllianceMessages.AllianceMembersUpdatedMessage>(OnMembersUpdated, this);
        RequestSuggestions();
    }

    protected override void OnClosed() => messageHub.UnsubscribeAll(this);

    /// <summary>The button clears the last search, so it is hidden while the player types a new one.</summary>
    protected override void OnUpdate(float dt) => clearSearchTermButton.SetActive(searchTermLabel.Content.Length > 0 && !searchField.IsFocused);

    [AuthoredAction]
    public void RequestSuggestions()
    {
        SetLoading();
        allianceSearchDetailPanelPresenter.Owner.SetActive(false);
        searchTermLabel.Content = searchField.Text = "";
        searchButton.SetInteractable(false, desaturateOnDisable: true);
        service.SendSearchSuggestedAlliancesRequest();
    }

    [AuthoredAction]
    public void Search()
    {
        if (searchField.Text.Length == 0)
            return;
        SetLoading();
        service.SendSearchAllianceRequest(searchField.Text, canJoin: false);
    }

    void SetLoading()
    {
        noResultsLabel.SetActive(false);
        loadingSpinner.SetActive(true);
    }

    void ShowResults(List<AllianceWithLeaderVO> all)
    {
        found = all;
        loadingSpinner.SetActive(false);
        noResultsLabel.SetActive(all.Count == 0);
        searchTermLabel.Content = Text.Escape(searchField.Text);
        searchField.Text = "";
        Select(all.FirstOrDefault());
    }

    void Select(AllianceWithLeaderVO? alliance)
    {
        selected = alliance;
        allianceSearchDetailPanelPresenter.Owner.SetActive(alliance is not null);
        if (alliance is not null)
            allianceSearchDetailPanelPresenter.SetAlliance(alliance, ShowRows);
        ShowRows();
    }

    void ShowRows() => results.Show<AllianceSearchResultView, AllianceWithLeaderVO>(found, (row, alliance) => row.SetAlliance(alliance, alliance == selected, Select));

    /// <summary>Opens the alliance as soon as the player has joined it and its members are known.</summary>
    void OnMembersUpdated(AllianceMessages.AllianceMembersUpdatedMessage message)
    {
        if (!hasJoinedAlliance || message.Alliance.AllianceId != alliances.Alliance?.AllianceId)
            return;
        Close();
        ui.Open(new AlliancePanelUiData(AlliancePanelTab.Members));
    }

    [AuthoredAction]
    public void GoBack()
    {
        Close();
        ui.OpenUi(UiViews.Catalogue.AllianceLandingPanel);
    }
}

public sealed class AllianceSearchResultView : Component
{
    [Authored] Text nameText = null!;
    [Authored] Text admissionText = null!;
    [Authored] Text languageText = null!;
    [Authored] Text memberCount = null!;
    [Authored] AllianceBannerView allianceBannerView = null!;
    [Authored] SceneObject appliedTagContainer = null!;
    [Authored] SceneObject mark = null!;

    [Inject] readonly IAllianceDataProvider alliances = null!;
    [Inject] readonly IconFactory icons = null!;

    Action? select;

    public void SetAlliance(AllianceWithLeaderVO alliance, bool isSelected, Action<AllianceWithLeaderVO> onSelected)
    {
        select = () => onSelected(alliance);
        var settings = alliance.AllianceSettings;
        allianceBannerView.SetIconAndCrest(icons, settings.IconId, settings.CrestId, animate: false);
        memberCount.Content = alliances.GetMemberCount(alliance.MemberCount);
        nameText.Content = Text.Escape(settings.Name);
        admissionText.Content = Loca.GetAllianceAdmissionType(settings.AdmissionType);
        languageText.Content = Loca.GetLocaleName(settings.Locale);
        appliedTagContainer.SetActive(alliance.HasApplied);
        mark.SetActive(isSelected);
    }

    [AuthoredAction] public void Select() => select?.Invoke();
}
