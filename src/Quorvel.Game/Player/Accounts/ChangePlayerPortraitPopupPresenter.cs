using System.Numerics;
using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.SceneObjects;
using Quorvel.Ui;

namespace Quorvel.Accounts;

/// <summary>Lets the player choose a portrait. The current one stays on display until the choice is saved.</summary>
public sealed class ChangePlayerPortraitPopupPresenter : UiPresenter
{
    const float FlightSeconds = 0.25f;

    [Authored] PlayerPortrait currentPortrait = null!;
    [Authored] RowList portraits = null!;

    [Inject] readonly IPlayerService player = null!;
    [Inject] readonly IPlayersDataProvider players = null!;
    [Inject] readonly IconFactory icons = null!;
    [Inject] readonly IDateTimeProvider time = null!;

    int selectedPortraitId;
    PlayerPortrait? selected;
    bool isSaved;

    /// <summary>The current portrait's resting position while the new one flies there; otherwise null.</summary>
    Vector2? home;

    protected override void OnOpening()
    {
        isSaved = false;
        selectedPortraitId = players.GetPlayerPortraitId();
        currentPortrait.SetPortrait(selectedPortraitId);
        ShowPortraits();
    }

    /// <summary>Resets the portrait's position if the popup closes during the flight.</summary>
    protected override void OnClosed()
    {
        if (home is not { } place)
            return;
        Tween.Kill(currentPortrait.Owner.Rect!);
        currentPortrait.Owner.Rect!.AnchoredPosition = place;
        home = null;
    }

    void ShowPortraits() => portraits.Show<PlayerPortrait, int>([.. Enumerable.Range(0, icons.GetSpriteCount(SpriteCategories.PlayerIcons))], (portrait, id) =>
    {
        portrait.SetPortrait(id);
        portrait.SetSelected(id == selectedPortraitId);
        if (id == selectedPortraitId)
            selected = portrait;
        portrait.OnClick = OnPortraitClicked;
    });

    void OnPortraitClicked(int portraitId)
    {
        selectedPortraitId = portraitId;
        ShowPortraits();
    }

    [AuthoredAction]
    public void SaveAndClose()
    {
        if (isSaved)
            return;
        isSaved = true;
        bool isNew = selectedPortraitId != players.GetPlayerPortraitId();
        player.ChangePortrait(selectedPortraitId, time.UtcNow.ToEpochSeconds());
        if (isNew && selected is not null)
            Fly(selected);
        else
            Close();
    }

    /// <summary>Moves the chosen portrait from the list to the place of the current one, then closes the popup.</summary>
    void Fly(PlayerPortrait from)
    {
        currentPortrait.SetPortrait(selectedPortraitId);
        var face = currentPortrait.Owner.Rect!;
        home = face.AnchoredPosition;
        face.Position += new Vector3(from.Owner.Rect!.GetWorldRect().Center - face.GetWorldRect().Center, 0);
        face.TweenAnchored(home.Value, FlightSeconds).Ease(EaseKind.OutQuad).OnComplete(Close);
    }
}
