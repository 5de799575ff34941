using System.Numerics;
using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.SceneObjects;
using Quorvel.Ui;

namespace Quorvel.Accounts;

/// <summary>The player chooses a face. The one above stays the old one until he has decided.</summary>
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

    /// <summary>Where the old face stands, while the new one is on its way there.</summary>
    Vector2? home;

    protected override void OnOpening()
    {
        isSaved = false;
        selectedPortraitId = players.GetPlayerPortraitId();
        currentPortrait.SetPortrait(selectedPortraitId);
        ShowPortraits();
    }

    /// <summary>Whoever closes the page during the flight finds the face in its place the next time.</summary>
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

    /// <summary>The new face takes the place of the old one before the player's eyes.</summary>
    void Fly(PlayerPortrait from)
    {
        currentPortrait.SetPortrait(selectedPortraitId);
        var face = currentPortrait.Owner.Rect!;
        home = face.AnchoredPosition;
        face.Position += new Vector3(from.Owner.Rect!.GetWorldRect().Center - face.GetWorldRect().Center, 0);
        face.TweenAnchored(home.Value, FlightSeconds).Ease(EaseKind.OutQuad).OnComplete(Close);
    }
}
