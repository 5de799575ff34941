using Quorvel.Castle;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Rooms;
using Quorvel.Ui;

namespace Quorvel.Crafting;

/// <summary>The cauldron: whoever touches it gets what is done, or sees what is in it.</summary>
sealed class CraftingRoomCollectButton : CastleWorldSpaceButton
{
    /// <summary>Where collected spells begin their flight.</summary>
    [Authored] Transform startPoint = null!;

    [Inject] readonly ICraftingService craftingService = null!;
    [Inject] readonly ICraftingDataProvider crafting = null!;
    [Inject] readonly CastleCamera castleCamera = null!;
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly IRoomsDataProvider rooms = null!;

    public override bool OnPressed()
    {
        // The room behind says what opens it.
        if (!rooms.IsRoomUnlocked(CraftingRoomProductionView.Room))
            return false;
        if (crafting.GetCurrentCraftingAmount().Done > 0)
            craftingService.CollectCraftingResult(new FlyingResourceOrigin(startPoint.Position, castleCamera.EngineCamera));
        else
            ui.Open(new CraftingRoomData(CraftingRoomPresenter.Tab.Crafting));
        return true;
    }
}
