using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Simulation;

namespace Quorvel.VisualEffects;

/// <summary>Shows a different effect for the player and for the opponent.</summary>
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
