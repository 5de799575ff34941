using Quorvel.Castle;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Rooms;
using Quorvel.Ui;

namespace Quorvel.Crafting;

/// <summary>The cauldron. Tapping it collects the finished spells or, if there are none, opens the crafting room.</summary>
sealed class CraftingRoomCollectButton : CastleWorldSpaceButton
{
    /// <summary>Where the flight of the collected spells starts.</summary>
    [Authored] Transform startPoint = null!;

    [Inject] readonly ICraftingService craftingService = null!;
    [Inject] readonly ICraftingDataProvider crafting = null!;
    [Inject] readonly CastleCamera castleCamera = null!;
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly IRoomsDataProvider rooms = null!;

    public override bool OnPressed()
    {
        // Pass the tap on to the room, which shows what unlocks it.
        if (!rooms.IsRoomUnlocked(CraftingRoomProductionView.Room))
            return false;
        if (crafting.GetCurrentCraftingAmount().Done > 0)
            craftingService.CollectCraftingResult(new FlyingResourceOrigin(startPoint.Position, castleCamera.EngineCamera));
        else
            ui.Open(new CraftingRoomData(CraftingRoomPresenter.Tab.Crafting));
        return true;
    }
}
