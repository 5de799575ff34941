using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Online;

/// <summary>For players without an alliance: found one, or find one.</summary>
public sealed class AllianceLandingPanelPresenter : UiPresenter
{
    [Authored] Text costLabel = null!;
    [Authored] Image costIcon = null!;

    /// <summary>The guests at the table.</summary>
    [Authored] AnimatedIconView[] guests = [];
    [Authored] string[] guestIds = [];

    [Inject] readonly IUiService ui = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IAllianceDataProvider alliances = null!;
    [Inject] readonly IResourcesDataProvider resources = null!;
    [Inject] readonly IconFactory icons = null!;

    List<ResourceVO> Costs => alliances.GetAllianceConfigurationDefinition().Costs;

    protected override void OnOpening()
    {
        messageHub.UpdateNavigation(LocaKeys.Base.AllianceLandingPanel.Header, GoBack);
        for (int i = 0; i < guests.Length; i++)
            guests[i].LoadAndPlayUnit(guestIds[i], ItemAnimation.Animations.UnitAnimations.Idle, showBackground: false);
        costLabel.ShowCost(costIcon, Costs, resources, icons);
    }

    protected override void OnClosed()
    {
        foreach (var guest in guests)
            guest.UnloadAsset();
    }

    [AuthoredAction]
    public void GoBack()
    {
        Close();
        messageHub.Publish(new GameStateMessages.ChangeStateMessage(GameStateEvents.SwitchToDefaultState));
    }

    [AuthoredAction]
    public void FindAlliance()
    {
        ui.OpenUi(UiViews.Catalogue.AllianceSearchPanel);
        Close();
    }

    [AuthoredAction]
    public void CreateAlliance()
    {
        if (!resources.HasNeededResources(Costs))
        {
            messageHub.Publish(new FloatingTextMessages.SpawnFloatingTextMessage(LocaKeys.Base.AllianceLandingPanel.NotEnoughResources));
            return;
        }

        ui.Open(new AllianceSetDetailsUiData(AllianceSettings: null, IsUpdate: false));
        Close();
    }
}

static class AlliancePrice
{
    /// <summary>Red for those who cannot pay it.</summary>
    public static void ShowCost(this Text label, Image icon, List<ResourceVO> costs, IResourcesDataProvider owned, IconFactory icons)
    {
        if (costs is not [var cost, ..])
            return;
        icon.Sprite = icons.GetResourceIcon(cost.Definition!);
        label.Content = NumberLocalization.ToSimpleValue(Math.Abs(cost.Amount));
        label.Color = owned.HasNeededResources(costs) ? UiConstants.UiTextColors.White : UiConstants.UiTextColors.NotEnoughColor;
    }
}

/// <summary>Finds an alliance to join.</summary>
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

    [AuthoredAction]
    public void RequestSuggestions()
    {
        SetLoading();
        allianceSearchDetailPanelPresenter.Owner.SetActive(false);
        searchTermLabel.Content = searchField.Text = "";
        searchButton.SetInteractable(false, desaturateOnDisable: true);
        clearSearchTermButton.SetActive(false);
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
        clearSearchTermButton.SetActive(searchField.Text.Length > 0);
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

    /// <summary>The player has found a table, and now knows who sits there.</summary>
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

/// <summary>The chosen alliance, and the way into it.</summary>
public sealed class AllianceSearchDetailPanelPresenter : Component
{
    [Authored] Image allianceLeaderPortrait = null!;
    [Authored] Text allianceLeaderName = null!;
    [Authored] Text allianceDescription = null!;
    [Authored] DefaultButton joinButton = null!;
    [Authored] DefaultButton applyButton = null!;
    [Authored] DefaultButton cancelButton = null!;

    [Inject] readonly IconFactory icons = null!;
    [Inject] readonly IAllianceService service = null!;
    [Inject] readonly IAllianceDataProvider alliances = null!;
    [Inject] readonly IMessageHubService messageHub = null!;

    AllianceWithLeaderVO alliance = null!;
    Action onApplicationChanged = null!;

    public void SetAlliance(AllianceWithLeaderVO shown, Action applicationChanged)
    {
        (alliance, onApplicationChanged) = (shown, applicationChanged);
        allianceLeaderPortrait.Sprite = icons.GetPlayerPortrait(alliance.Leader.PlayerInfoVO.PortraitId);
        allianceLeaderName.Content = alliance.Leader.PlayerInfoVO.GetShownName();
        allianceDescription.Content = Text.Escape(alliance.AllianceSettings.Description);
        UpdateButtons();
    }

    void UpdateButtons()
    {
        var admission = alliance.AllianceSettings.AdmissionType;
        bool isFree = !alliances.IsInAlliance(), hasRoom = alliance.MemberCount < alliances.GetAllianceConfigurationDefinition().MaxMembersCount;
        joinButton.Owner.SetActive(isFree && admission == AllianceAdmissionType.Open);
        applyButton.Owner.SetActive(isFree && admission == AllianceAdmissionType.Request && !alliance.HasApplied);
        cancelButton.Owner.SetActive(isFree && admission == AllianceAdmissionType.Request && alliance.HasApplied);
        joinButton.SetInteractable(hasRoom, desaturateOnDisable: true);
        applyButton.SetInteractable(hasRoom, desaturateOnDisable: true);
    }

    [AuthoredAction]
    public void Join()
    {
        service.JoinAlliance(alliance.AllianceId);
        UpdateButtons();
    }

    [AuthoredAction]
    public void Apply()
    {
        service.SendApplyAllianceRequest(alliance.AllianceId);
        UpdateButtons();
        onApplicationChanged();
    }

    [AuthoredAction]
    public void CancelApplication() => messageHub.Ask(
        LocaKeys.Base.AllianceSearch.CancelApplicationTitle,
        Loca.GetText(LocaKeys.Base.AllianceSearch.CancelApplicationDesc, [Text.Escape(alliance.AllianceSettings.Name)]),
        () =>
        {
            service.SendCancelApplicationRequest(alliance.AllianceId);
            UpdateButtons();
            onApplicationChanged();
        },
        LocaKeys.Base.Generic.No);
}
