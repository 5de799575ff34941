using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;

namespace Quorvel.Ui;

/// <summary>A player's name and portrait.</summary>
public sealed class PlayerInfoView : UiBehaviour
{
    [Authored] Text playerName = null!;
    [Authored] Image profileImage = null!;

    public void SetPlayerInfo(PlayerInfoVO? playerInfo, bool ownPlayer)
    {
        if (playerInfo is not null)
            SetName(playerInfo.Name, ownPlayer);
    }

    public void SetName(string? name, bool ownPlayer) => playerName.Content = GetFormattedPlayerName(name, ownPlayer);

    /// <summary>Escapes the name: players choose it, so it must not be able to format the label.</summary>
    public static string GetFormattedPlayerName(string? name, bool ownPlayer)
    {
        name = Text.Escape(name ?? "");
        return ownPlayer ? Loca.GetText(LocaKeys.Base.Generic.OwnPlayerName, [name]) : name;
    }

    public void SetProfileImage(Sprite? sprite) => profileImage.Sprite = sprite;
}
