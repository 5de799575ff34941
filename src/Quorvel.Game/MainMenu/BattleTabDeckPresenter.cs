using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Decks;
using Quorvel.Engine;
using Quorvel.Units;

namespace Quorvel.MainMenu;

/// <summary>The five who go into battle.</summary>
sealed class BattleTabDeckPresenter : Component
{
    [Authored] List<UnitCardView> unitCardViews = [];

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IDeckDataProvider deck = null!;

    protected override void OnEnabled()
    {
        messageHub.Subscribe<DeckMessages.DeckChangedMessage>(_ => UpdateUnitViews(), this);
        UpdateUnitViews();
    }

    protected override void OnDisabled() => messageHub.UnsubscribeAll(this);

    void UpdateUnitViews()
    {
        var units = deck.GetDeck().GetOccupiedSlots();
        for (int i = 0; i < unitCardViews.Count && i < units.Count; i++)
            unitCardViews[i].SetUnitDefinition(units[i]);
    }
}
