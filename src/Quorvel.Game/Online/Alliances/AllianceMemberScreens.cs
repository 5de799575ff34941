using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.SceneObjects;
using Quorvel.Ui;

namespace Quorvel.Online;

/// <param name="Row">Beside it the popover opens.</param>
public readonly record struct PlayerContextParams(RectTransform Row, PlayerId PlayerId, PlayerContextParams.ButtonState SettingsButtonState)
{
    public enum ButtonState
    {
        Active = 0,
        Disabled = 1,
        Invisible = 2,
    }
}

/// <summary>What can be done about a member. Goes when the player touches something else.</summary>
public sealed class PlayerContextPopoverPresenter : UiBehaviour
{
    [Authored] SceneObject tipTop = null!;
    [Authored] SceneObject tipBottom = null!;
    [Authored] DefaultButton settingsButton = null!;

    /// <summary>The screen whose lower end the bubble must not leave.</summary>
    [Authored] RectTransform screen = null!;
    [Authored] OutsideAreaClickDetector outside = null!;

    /// <summary>Seconds. The touch that opens the bubble still lies on the screen.</summary>
    [Authored] float deselectCloseDelay = 0.25f;

    [Inject] readonly IUiService ui = null!;
    [Inject] readonly IAllianceDataProvider alliances = null!;
    [Inject] readonly IPlayersDataProvider players = null!;

    PlayerId playerId;
    double openedAt;

    protected override void OnCreated() => outside.OutsideBackgroundClicked += () =>
    {
        if (Time.UnscaledNow - openedAt > deselectCloseDelay)
            Close();
    };

    public void TryOpen(PlayerContextParams parameters)
    {
        if (parameters.PlayerId == players.GetOwnPlayer().PlayerId || parameters.SettingsButtonState == PlayerContextParams.ButtonState.Invisible)
        {
            // A bubble without a button would have nothing to say.
            Close();
            return;
        }

        (playerId, openedAt) = (parameters.PlayerId, Time.UnscaledNow);
        settingsButton.SetInteractable(parameters.SettingsButtonState == PlayerContextParams.ButtonState.Active, desaturateOnDisable: true);
        Owner.SetActive(true);

        var (row, bubble) = (parameters.Row.GetWorldRect(), Rect.GetWorldRect());
        bool isAbove = row.Y - bubble.Height <= screen.GetWorldRect().Y;
        tipTop.SetActive(!isAbove);
        tipBottom.SetActive(isAbove);
        Transform.Position = Transform.Position with { Y = isAbove ? row.YMax + bubble.Height / 2 : row.Y - bubble.Height / 2 };
    }

    public void Close() => Owner.SetActive(false);

    [AuthoredAction]
    public void OpenSettings()
    {
        Close();
        if (alliances.GetAllianceMember(playerId) is { } member)
            ui.Open(new AllianceMemberSettingsInfoPopupUiData(member));
    }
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

/// <summary>Raises a member, lowers him, or shows him the door.</summary>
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

/// <summary>One role to choose.</summary>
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
