using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Online;

/// <summary>Lists the members by their points, highest first.</summary>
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
    /// <summary>One per degree of activity, the most recent first.</summary>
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
