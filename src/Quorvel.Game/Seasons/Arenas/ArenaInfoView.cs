using Quorvel.Assets;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Rewards;
using Quorvel.Ui;

namespace Quorvel.Arenas;

/// <summary>An arena, with the cards of everything it unlocks.</summary>
public sealed class ArenaInfoView : Component
{
    [Authored] Text nameText = null!;
    [Authored] Text arenaNumberText = null!;
    [Authored] Text rankText = null!;
    [Authored] Image icon = null!;
    [Authored] SceneObject unlocks = null!;
    [Authored] RowList cards = null!;

    [Inject] readonly IArenaLadderDataProvider ladder = null!;
    [Inject] readonly IconFactory icons = null!;

    public void SetData(ArenaUnlockViewData data)
    {
        nameText.Content = ladder.GetArenaName(data.Arena);
        arenaNumberText.Content = ladder.GetArenaTitle(data.Arena);
        rankText.SetFormatted("{0}", data.Step.RequiredResourceAmount);
        icon.Sprite = icons.GetIconByName(data.Arena.DefinitionId, SpriteCategories.Arena, addPrefix: true);
        unlocks.SetActive(data.Unlocks.Count > 0);
        cards.Show<CollectableView, CollectableUiData>(data.Unlocks, (card, thing) => card.Show(thing));
    }
}
