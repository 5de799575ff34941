using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Accounts;

/// <summary>The player chooses a face. The one above stays the old one until he has decided.</summary>
public sealed class ChangePlayerPortraitPopupPresenter : UiPresenter
{
    [Authored] PlayerPortrait currentPortrait = null!;
    [Authored] RowList portraits = null!;

    [Inject] readonly IPlayerService player = null!;
    [Inject] readonly IPlayersDataProvider players = null!;
    [Inject] readonly IconFactory icons = null!;
    [Inject] readonly IDateTimeProvider time = null!;

    int selectedPortraitId;

    protected override void OnOpening()
    {
        selectedPortraitId = players.GetPlayerPortraitId();
        currentPortrait.SetPortrait(selectedPortraitId);
        ShowPortraits();
    }

    void ShowPortraits() => portraits.Show<PlayerPortrait, int>([.. Enumerable.Range(0, icons.GetSpriteCount(SpriteCategories.PlayerIcons))], (portrait, id) =>
    {
        portrait.SetPortrait(id);
        portrait.SetSelected(id == selectedPortraitId);
        portrait.OnClick = Select;
    });

    void Select(int portraitId)
    {
        selectedPortraitId = portraitId;
        ShowPortraits();
    }

    [AuthoredAction]
    public void SaveAndClose()
    {
        player.ChangePortrait(selectedPortraitId, time.UtcNow.ToEpochSeconds());
        Close();
    }
}
