using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Online;

/// <summary>Promotes, demotes or removes a member.</summary>
public sealed class AllianceMemberSettingsInfoPopupPresenter : UiPresenter<AllianceMemberSettingsInfoPopupUiData>
{
    [Authored] Image playerPortrait = null!;
    [Authored] Text nameText = null!;
    [Authored] Text memberSinceText = null!;
    [Authored] Text languageText = null!;
    [Authored] RowList roles = null!;

    [Inject] readonly IGameDefinitionDataProvider definitions = null!;
    [Inject] readonly IconFactory icons = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IAllianceService service = null!;

    AllianceMemberRoleDefinition? chosen;

    AllianceMemberVO Member => UiData.MemberVO;

    protected override void OnSetInitialData()
    {
        playerPortrait.Sprite = icons.GetPlayerPortrait(Member.PlayerInfoVO.PortraitId);
        nameText.Content = Member.PlayerInfoVO.GetShownName();
        memberSinceText.Content = Member.JoinedAt.ToCultureString();
        languageText.Content = Loca.GetLocaleName(Member.PlayerInfoVO.Locale ?? "");
        chosen = Roles.FirstOrDefault(role => role.DefinitionId == Member.RoleDefinition.DefinitionId);
        ShowRoles();
    }

    IEnumerable<AllianceMemberRoleDefinition> Roles =>
        definitions.GetAll<AllianceMemberRoleDefinition>().OrderByDescending(role => role.Permissions.Count);

    void ShowRoles() => roles.Show<AllianceMembershipToggleView, AllianceMemberRoleDefinition>([.. Roles], (row, role) => row.Init(
        role, role.Permissions.Count > 0 ? icons.GetRoleIcon(role.DefinitionId) : null, role == chosen, () =>
        {
            chosen = role;
            ShowRoles();
        }));

    [AuthoredAction]
    public void Accept()
    {
        if (chosen is not { } role)
            return;
        if (role.IsAllianceLeader)
            messageHub.Ask(
                LocaKeys.Base.AlliancePanel.AllianceLeaderChangeTitle,
                Loca.GetText(LocaKeys.Base.AlliancePanel.AllianceLeaderChangeDesc, [Member.PlayerInfoVO.GetShownName()]), () => ChangeRole(role));
        else
            ChangeRole(role);
    }

    void ChangeRole(AllianceMemberRoleDefinition role)
    {
        service.ChangeRole(Member, role);
        Close();
    }

    [AuthoredAction]
    public void Kick() => messageHub.Ask(
        LocaKeys.Base.AlliancePanel.KickPlayerTitle, Loca.GetText(LocaKeys.Base.AlliancePanel.KickPlayerDesc, [Member.PlayerInfoVO.GetShownName()]),
        () =>
        {
            service.SendKickAllianceMemberRequest(Member.PlayerInfoVO.PlayerId);
            Close();
        });
}

public sealed record AllianceMemberSettingsInfoPopupUiData(AllianceMemberVO MemberVO) : IUiData<AllianceMemberSettingsInfoPopupUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.AllianceMemberSettingsPopup;

    public static AllianceMemberSettingsInfoPopupUiData Sample => new(new AllianceMemberVO
    {
        PlayerInfoVO = new() { PlayerId = new("pepe"), Name = "Pepe", PortraitId = 2, Locale = "es_ES" },
        RoleDefinition = new("allianceTrainee"),
        JoinedAt = new(2026, 3, 14, 0, 0, 0, DateTimeKind.Utc),
    });
}

/// <summary>A role to choose.</summary>
public sealed class AllianceMembershipToggleView : Component
{
    [Authored] Text roleName = null!;
    [Authored] Image membershipIcon = null!;
    [Authored] SceneObject mark = null!;

    Action? choose;

    public void Init(AllianceMemberRoleDefinition role, Sprite? icon, bool isChosen, Action onChosen)
    {
        choose = onChosen;
        roleName.Content = Loca.GetRole(role.DefinitionId);
        membershipIcon.Owner.SetActive(icon is not null);
        membershipIcon.Sprite = icon;
        mark.SetActive(isChosen);
    }

    [AuthoredAction] public void Choose() => choose?.Invoke();
}
