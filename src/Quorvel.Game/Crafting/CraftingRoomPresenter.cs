using Quorvel.Ui;

namespace Quorvel.Crafting;

public sealed record CraftingRoomData(CraftingRoomPresenter.Tab InitialTab) : IUiData;

public sealed class CraftingRoomPresenter : UiPresenter<CraftingRoomData>
{
    public enum Tab
    {
        Crafting = 0,
        SpellSelection = 1,
        PowerUps = 2,
    }
}
