using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Online;

/// <summary>The details of the selected alliance, with buttons to join or apply.</summary>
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
