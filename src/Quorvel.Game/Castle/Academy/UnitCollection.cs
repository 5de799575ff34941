using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;
using Quorvel.StatusIndicators;
using Quorvel.Tutorials;
using Quorvel.Ui;
using Quorvel.Units;

namespace Quorvel.Academy;

/// <summary>The list of all heroes, owned ones first. Used by the academy and the training room.</summary>
public sealed class UnitCollection : SubPresenter
{
    const string HeroTrainerDefinitionId = "hero_trainer";
    const int MarginAboveSelection = 20, MarginBelowSelection = 130;
    const float SecondsToTop = 0.25f;

    [Authored] ScrollRectWithFocus scrollView = null!;
    [Authored] SceneObject unitsCollectionContainer = null!;
    [Authored] RowList availableContainer = null!;
    [Authored] RowList unavailableContainer = null!;
    [Authored] SceneObject unavailableDivider = null!;
    [Authored] Text foundUnitsLabel = null!;
    [Authored] Text criticalDamageAmount = null!;
    [Authored] UnitSelectedView selectedView = null!;
    [Authored] SceneObject replaceUnitContainer = null!;
    [Authored] TrainingRoomUnitView replacementTile = null!;
    [Authored] AnimatedIconView heroIllustration = null!;

    [Inject] readonly IUnitsDataProvider units = null!;
    [Inject] readonly IResourcesDataProvider resources = null!;
    [Inject] readonly IGameDefinitionDataProvider definitions = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly IconFactory icons = null!;
    [Inject] readonly IStatusIndicatorDataProvider statusIndicators = null!;

    readonly Dictionary<UnitDefinition, TrainingRoomUnitView> unitViews = [];

    /// <summary>The popup that opens for a hero of this collection.</summary>
    public AssetReferenceUiDefinition InfoPopup { get; set; } = null!;

    /// <summary>Whether the hero can be placed in the deck now.</summary>
    public Predicate<UnitDefinition> CanBePlaced { get; set; } = _ => true;

    /// <summary>Called when the player starts (true) or stops (false) choosing a deck slot.</summary>
    public Action<bool>? ReplacementShown { get; set; }

    /// <summary>The hero that the player is choosing a deck slot for.</summary>
    public UnitDefinition? SelectedUnitForReplacement { get; private set; }

    protected internal override void OnOpening()
    {
        messageHub.Subscribe<UnitMessages.UnitLevelChangedMessage>(_ => UpdateUnitCollection(), this);
        selectedView.Hide();
        UpdateUnitCollection();
        // A tutorial points at a hero in the first row and locks scrolling.
        scrollView.Velocity = default;
        scrollView.Content!.AnchoredPosition = default;
        AppearInTurn.Play(availableContainer.Transform, secondsBetween: 0.02f);
        heroIllustration.LoadAndPlayIllustration(HeroTrainerDefinitionId, Animations.AnimatedIconAnimations.Idle);
    }

    protected internal override void OnClosed()
    {
        messageHub.UnsubscribeAll(this);
        OnCancelReplaceUnit();
        selectedView.Hide();
        heroIllustration.UnloadAsset();
    }

    public void OpenUnitInfoPopup(UnitDefinition unit)
    {
        ShowPageOf(unit);
        unitViews[unit].UpdateNewBadge(isNew: false);
        selectedView.Hide();
    }

    [AuthoredAction]
    public void OnCancelReplaceUnit()
    {
        if (SelectedUnitForReplacement is null)
            return;
        SelectedUnitForReplacement = null;
        ShowReplacementState(false);
    }

    [AuthoredAction]
    public void OpenCriticalDamageInfoPopup() => ui.OpenUi(UiViews.Catalogue.CriticalHitInfoPopup);

    /// <summary>Closes the selected hero's menu, and cancels the choice of a deck slot.</summary>
    /// <returns>False if neither was active.</returns>
    public bool StepBack()
    {
        bool isAnythingOpen = selectedView.IsShown || SelectedUnitForReplacement is not null;
        selectedView.Hide();
        OnCancelReplaceUnit();
        return isAnythingOpen;
    }

    void UpdateUnitCollection()
    {
        unitViews.Clear();
        var (owned, missing) = GetUnitsCollection();
        availableContainer.Show<TrainingRoomUnitView, UnitDefinition>(owned, ShowTile);
        unavailableContainer.Show<TrainingRoomUnitView, UnitDefinition>(missing, ShowTile);
        unavailableDivider.SetActive(missing.Count > 0);
        foundUnitsLabel.Content = Loca.GetText(LocaKeys.Features.TrainingRoom.FoundUnitsLabel, [owned.Count, owned.Count + missing.Count]);
        criticalDamageAmount.Content = NumberLocalization.ToPercentage(units.GetCriticalDamageAmount(), decimalPlaces: 0);

        void ShowTile(TrainingRoomUnitView tile, UnitDefinition unit)
        {
            unitViews[unit] = tile;
            tile.Owner.Name = unit.DefinitionId;
            tile.Get<TutorialSceneObject>()?.Register($"Training.{unit.DefinitionId}");
            tile.UnitSelected = OnUnitInCollectionSelected;
            tile.Show(unit, IsUnitNew(unit));
        }
    }

    /// <summary>Sorted independently of levels, so that upgrades don't move tiles.</summary>
    (List<UnitDefinition> Owned, List<UnitDefinition> Missing) GetUnitsCollection()
    {
        var all = definitions.GetAll<UnitDefinition>()
            .OrderBy(unit => unit.Rarity)
            .ThenBy(unit => unit.GetLocalizedName(), StringComparer.Ordinal)
            .ToLookup(units.HasUnit);
        return ([.. all[true]], [.. all[false]]);
    }

    bool IsUnitNew(UnitDefinition unit) =>
        statusIndicators.GetIndicator(IndicatorContext.NewUnits)?.Parameters?.Contains(unit.DefinitionId) == true;

    void OnUnitInCollectionSelected(UnitDefinition unit)
    {
        if (units.GetUnit(unit) is not { Level: var level })
        {
            OpenUnitInfoPopup(unit);
            return;
        }

        var bill = LevelUpBill.Of(unit, level, units, resources);
        var canUpgrade = bill.HasCards && level < unit.GetMaximumCardLevel();
        selectedView.Show(new(
            unitViews[unit],
            CanBePlaced(unit) ? EnterReplaceUnitState : null,
            OpenUnitInfoPopup,
            _ => selectedView.Hide(),
            canUpgrade ? bill.RequiredGold : 0,
            canUpgrade ? bill.OwnedGold : 0,
            LocaKeys.Features.TrainingRoom.SelectUnitButtonLabel,
            LocaKeys.Features.TrainingRoom.InfoPopup.Upgrade,
            icons.GetResourceIcon(ResourceIds.Gold, "")));
        Layout.Rebuild(scrollView.Rect);
        scrollView.FocusOnTransform(selectedView.Rect, MarginAboveSelection, MarginBelowSelection);
    }

    void EnterReplaceUnitState(UnitDefinition unit)
    {
        SelectedUnitForReplacement = unit;
        replacementTile.Show(unit);
        ShowReplacementState(true);
        selectedView.Hide();
    }

    void ShowReplacementState(bool show)
    {
        if (show)
            Tween.To(() => scrollView.NormalizedPosition, v => scrollView.NormalizedPosition = v, Vector2.One, SecondsToTop).Ease(EaseKind.InOutSine).On(this);
        unitsCollectionContainer.SetActive(!show);
        replaceUnitContainer.SetActive(show);
        ReplacementShown?.Invoke(show);
    }

    void ShowPageOf(UnitDefinition unit) => ui.OpenUi(InfoPopup, new UnitInfoPopupData(
        unit, UnitInfoPopupData.ButtonsVariant.Upgrade, new(() => ShowPageOf(GetNeighbour(unit, -1)), () => ShowPageOf(GetNeighbour(unit, 1)))));

    /// <summary>Wraps around at both ends.</summary>
    UnitDefinition GetNeighbour(UnitDefinition unit, int step)
    {
        var (owned, missing) = GetUnitsCollection();
        List<UnitDefinition> all = [.. owned, .. missing];
        return all[(all.IndexOf(unit) + step + all.Count) % all.Count];
    }
}
