using Quorvel.Academy;
using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Decks;
using Quorvel.Engine;
using Quorvel.Ui;
using Quorvel.Units;

namespace Quorvel.Training;

/// <summary>The room where the player upgrades heroes and chooses the deck.</summary>
public sealed class TrainingRoomPresenter : UiPresenter
{
    [Authored] UnitCollection collection = null!;
    [Authored] List<TrainingRoomUnitView> deckSlots = [];

    [Inject] readonly IDeckDataProvider deck = null!;
    [Inject] readonly IDeckService deckService = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IAudioService audio = null!;
    [Inject] readonly AudioAssetCatalogue sounds = null!;

    protected override void OnLoaded()
    {
        collection.InfoPopup = UiViews.Catalogue.UnitInfoPopup;
        collection.CanBePlaced = unit => !deck.GetDeck().GetOccupiedSlots().Contains(unit);
        collection.ReplacementShown = show => deckSlots.ForEach(slot => slot.SetShakeEffectEnabled(show));
        for (int i = 0; i < deckSlots.Count; i++)
        {
            var slotIndex = i;
            deckSlots[i].UnitSelected = unit => OnDeckSlotPressed(slotIndex, unit);
        }
    }

    protected override void OnOpening()
    {
        messageHub.Subscribe<DeckMessages.DeckChangedMessage>(_ => UpdateDeck(), this);
        messageHub.Subscribe<UnitMessages.UnitLevelChangedMessage>(_ => UpdateDeck(), this);
        UpdateDeck();
    }

    protected override void OnClosed() => messageHub.UnsubscribeAll(this);

    public override void OnBackKey()
    {
        if (!collection.StepBack())
            Close();
    }

    void UpdateDeck()
    {
        var occupied = deck.GetDeck().GetOccupiedSlots();
        for (int i = 0; i < deckSlots.Count; i++)
        {
            if (i < occupied.Count)
                deckSlots[i].Show(occupied[i]);
            else
                deckSlots[i].SetupEmpty();
        }
    }

    void OnDeckSlotPressed(int slotIndex, UnitDefinition unit)
    {
        if (collection.SelectedUnitForReplacement is not { } chosen)
        {
            collection.OpenUnitInfoPopup(unit);
            return;
        }

        deckService.ChangeUnitInSlot(chosen, slotIndex);
        collection.OnCancelReplaceUnit();
        deckSlots[slotIndex].Transform.Land();
        audio.PlaySoundEffect(sounds.Battle_Unit_Placement);
    }
}
