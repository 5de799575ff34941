using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.SceneObjects;
using Quorvel.Ui;

namespace Quorvel.Online;

/// <summary>A popover beside a member of the alliance, with the actions available for them. Touching anything else closes it.</summary>
public sealed class PlayerContextPopoverPresenter : UiBehaviour
{
    [Authored] SceneObject tipTop = null!;
    [Authored] SceneObject tipBottom = null!;
    [Authored] DefaultButton settingsButton = null!;

    /// <summary>The popover must not extend below this screen.</summary>
    [Authored] RectTransform screen = null!;
    [Authored] OutsideAreaClickDetector outside = null!;

    /// <summary>In seconds: the touch that opens the popover must not close it.</summary>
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
            // Without its button, the popover would be empty.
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

/// <param name="Row">The popover opens beside this row.</param>
public readonly record struct PlayerContextParams(RectTransform Row, PlayerId PlayerId, PlayerContextParams.ButtonState SettingsButtonState)
{
    public enum ButtonState
    {
        Active = 0,
        Disabled = 1,
        Invisible = 2,
    }
}
