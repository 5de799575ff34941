using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Online;

/// <summary>The players who have asked to join the alliance.</summary>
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
        // Newest first.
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
