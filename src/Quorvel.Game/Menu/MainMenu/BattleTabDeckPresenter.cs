using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Decks;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Simulation;
using Quorvel.Tutorials;
using Quorvel.Ui;
using Quorvel.Units;

namespace Quorvel.MainMenu;

/// <summary>The deck's five units. Tapping one opens its info page or, during a swap, replaces it with the new unit.</summary>
sealed class BattleTabDeckPresenter : Component
{
    [Authored] List<UnitCardView> unitCardViews = [];
    [Authored] List<UnitCardViewButton> unitCardViewButtons = [];

    /// <summary>One per card, shown if the unit can be upgraded.</summary>
    [Authored] List<SceneObject> unitUpgradeIndicatorViews = [];

    /// <summary>The first units of the deck, shown beside the trainer.</summary>
    [Authored] List<AnimatedIconView> companions = [];

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IDeckDataProvider deck = null!;
    [Inject] readonly IDeckService deckService = null!;
    [Inject] readonly IUnitsDataProvider units = null!;
    [Inject] readonly IResourcesDataProvider resources = null!;
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly ITutorialDataProvider tutorials = null!;

    UnitDefinition? unitSelectedForSwap;

    protected override void OnCreated()
    {
        if (unitCardViews.Count != unitUpgradeIndicatorViews.Count)
            CoreLogger.Error(LoggerGame.Game_Ui, "BattleTabPresenter: unitCardViews and unitUpgradeIndicatorViews must have the same size!");
        for (int i = 0; i < unitCardViewButtons.Count; i++)
        {
            int place = i;
            unitCardViewButtons[i].OnUnitCardSelected += unit => OnUnitSelected(place, unit);
        }
    }

    protected override void OnEnabled()
    {
        UpdateUnitViews();
        messageHub.Subscribe<DeckMessages.DeckChangedMessage>(_ => UpdateUnitViews(), this);
        messageHub.Subscribe<DeckMessages.QuickSwapUnitStarted>(OnQuickSwapUnitStarted, this);
        messageHub.Subscribe<DeckMessages.QuickSwapUnitEnded>(OnQuickSwapUnitEnded, this);
        messageHub.Subscribe<ResourceMessages.ResourceUpdatedMessage>(OnResourcesUpdated, this);
    }

    protected override void OnDisabled() => messageHub.UnsubscribeAll(this);

    void UpdateUnitViews()
    {
        var occupied = deck.GetDeck().GetOccupiedSlots();
        for (int i = 0; i < Math.Min(unitCardViews.Count, unitUpgradeIndicatorViews.Count); i++)
        {
            unitCardViews[i].Owner.SetActive(i < occupied.Count);
            if (i < occupied.Count)
                unitCardViews[i].SetUnitDefinition(occupied[i]);
            unitUpgradeIndicatorViews[i].SetActive(i < occupied.Count && CanGrow(occupied[i]));
        }

        for (int i = 0; i < Math.Min(companions.Count, occupied.Count); i++)
            companions[i].LoadAndPlayUnit(occupied[i].DefinitionId, Animations.UnitAnimations.Idle, showBackground: false);
    }

    /// <summary>Upgrade indicators stay hidden until the player has learned where unit cards come from.</summary>
    bool CanGrow(UnitDefinition unit) => unitSelectedForSwap is null
        && (tutorials.IsTutorialFinished(TutorialKeys.ArenaLadderRewardsTutorial) || tutorials.IsTutorialRunning(TutorialKeys.ArenaLadderRewardsTutorial))
        && units.GetUnit(unit)?.Level < unit.GetMaximumCardLevel()
        && unit.UpgradeResource is { } card && resources.GetResourceAmount(card) >= units.GetRequiredCardsAmountForNextLevel(unit);

    void OnUnitSelected(int place, UnitDefinition unit)
    {
        if (unitSelectedForSwap is { } newcomer)
            deckService.ChangeUnitInSlot(newcomer, place);
        else
            OpenInfo(unit);
    }

    void OpenInfo(UnitDefinition unit) => ui.Open(new UnitInfoPopupData(
        unit, UnitInfoPopupData.ButtonsVariant.UpgradeAndManage, new(() => Swipe(unit, -1), () => Swipe(unit, 1))));

    /// <summary>Wraps around at both ends of the deck.</summary>
    void Swipe(UnitDefinition from, int step)
    {
        var occupied = deck.GetDeck().GetOccupiedSlots();
        OpenInfo(occupied[(occupied.IndexOf(from) + step + occupied.Count) % occupied.Count]);
    }

    void OnQuickSwapUnitStarted(DeckMessages.QuickSwapUnitStarted message)
    {
        // The map covers the deck.
        ui.CloseUi(UiViews.Catalogue.PveMap);
        unitSelectedForSwap = message.UnitDefinition;
        ShowUnitShakeEffect(true);
        UpdateUnitViews();
    }

    void OnQuickSwapUnitEnded(DeckMessages.QuickSwapUnitEnded message)
    {
        unitSelectedForSwap = null;
        ShowUnitShakeEffect(false);
        UpdateUnitViews();
    }

    void ShowUnitShakeEffect(bool enable)
    {
        foreach (var card in unitCardViews)
            card.SetShakeEffectEnabled(enable);
    }

    void OnResourcesUpdated(ResourceMessages.ResourceUpdatedMessage message)
    {
        if (message.Resource.Definition.ResourceType == ResourceDefinition.UnitCardType)
            UpdateUnitViews();
    }
}
