using Quorvel.Castle;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Crafting;

/// <summary>Opens the crafting room on taps beside the cauldron.</summary>
sealed class CraftingRoom : RoomImplementation
{
    [Inject] readonly IUiService ui = null!;

    public override bool OnRoomInteraction(bool isLocked)
    {
        if (isLocked)
            return false;
        ui.Open(new CraftingRoomData(CraftingRoomPresenter.Tab.Crafting));
        return true;
    }
}
