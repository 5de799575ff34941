using System.Globalization;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;
using Quorvel.Simulation;

namespace Quorvel.VisualEffects;

/// <summary>Looks different for the player and for his rival.</summary>
sealed class VFX_PlayerSpecificBehavior : Component, IVFXSetter
{
    [Authored] SceneObject vfxPlayer = null!, vfxOpponent = null!;

    [Inject] readonly IPlayersDataProvider players = null!;

    public void Set(object value)
    {
        if (value is not EntityId entity)
            return;
        bool isOwn = entity.PlayerId == players.GetOwnPlayer().PlayerId;
        vfxPlayer.SetActive(isOwn);
        vfxOpponent.SetActive(!isOwn);
    }
}

/// <summary>Says what was won.</summary>
sealed class VFX_TextSetter : Component, IVFXSetter
{
    [Authored] Text valueText = null!;

    /// <summary>Battles count in fractions that nobody wants to read.</summary>
    public void Set(object value) => valueText.Content = value is Fix64 number
        ? NumberLocalization.ToAddedValue((int)Fix64.Round(number))
        : string.Create(CultureInfo.CurrentCulture, $"+{value}");
}
