using System.Collections;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Units;

/// <summary>A hero's description, stats and upgrade button.</summary>
public sealed class UnitInfoPopupPresenter : UiPresenter<UnitInfoPopupData>
{
    /// <summary>The page shrinks by the height of each missing stat, to leave no gap.</summary>
    const float StatsOnFullPage = 4.5f, HeightOfStat = 114;

    /// <summary>The academy uses its own variants of the popups.</summary>
    [Authored] bool isInAcademy;
    [Authored] HorizontalAnimatedSwipeComponent swipe = null!;
    [Authored] RectTransform page = null!;
    [Authored] TrainingRoomUnitView headerTile = null!;
    [Authored] Text rarityText = null!;
    [Authored] ObjectStateSelector rarityDecoration = null!;
    [Authored] Text unitNameText = null!;
    [Authored] Image unitImage = null!;
    [Authored] UnitColorDefinitions unitColors = null!;

    /// <summary>Tinted with the hero's colour, so its sprite must be nearly white.</summary>
    [Authored] Image backgroundImage = null!;
    [Authored] AnimatedHeaderIconView headerIllustration = null!;
    [Authored] UnitInfoBattleStatsTabPresenter battleStatsTab = null!;
    [Authored] GenericActionButton upgradeButton = null!;
    [Authored] DefaultButton manageButton = null!;
    [Authored] SceneObject upgradeCriticalIndicator = null!;
    [Authored] Text upgradeCriticalText = null!;
    [Authored] Transform criticalTooltipPosition = null!;

    [Inject] readonly IUnitsDataProvider units = null!;
    [Inject] readonly IUnitsService unitsService = null!;
    [Inject] readonly IResourcesDataProvider resources = null!;
    [Inject] readonly IconFactory icons = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IUiService ui = null!;

    float fullPageHeight;

    protected override void OnLoaded() => fullPageHeight = page.Rect.Height;
    protected override void OnOpening() => swipe.Reset();

    protected override void OnSetInitialData()
    {
        UpdateContent();
        swipe.SetSwipeUpdateActions(UiData.SwipeActions?.Previous, UiData.SwipeActions?.Next);
    }

    protected override void OnOpened() => messageHub.Subscribe<UnitMessages.UnitLevelChangedMessage>(_ => UpdateContent(), this);

    protected override void OnClosing() => swipe.Reset();

    protected override void OnClosed()
    {
        messageHub.UnsubscribeAll(this);
        battleStatsTab.Clear();
        headerIllustration.CleanUpView();
    }

    [AuthoredAction]
    public void OnUpgradeButtonClick()
    {
        // Block input until the celebration covers the button: a second tap would pay for another level.
        upgradeButton.SetInteractable(false, desaturateOnDisable: false);
        Interactable = false;
        StartRoutine(Upgrade());
    }

    [AuthoredAction]
    public void OnManageButtonClick()
    {
        Close();
        ui.OpenUi(UiViews.Catalogue.TrainingRoomPanel);
    }

    [AuthoredAction]
    public void OpenRevealAnimation() => ui.Open(new UnitRevealUiData(UiData.UnitDefinition));

    [AuthoredAction]
    public void ExplainCriticalDamage()
    {
        var place = criticalTooltipPosition.Position;
        ui.Open(new GenericTooltipUiData(
            Loca.GetText(LocaKeys.Features.TrainingRoom.CriticalDamageInfo.Headline), Loca.GetText(LocaKeys.Base.UnitInfoPopup.PanelCritInfo), new(place.X, place.Y)));
    }

    IEnumerator Upgrade()
    {
        var unit = UiData.UnitDefinition;
        var before = units.GetUnit(unit)!.Level;
        var level = unitsService.UpgradeUnit(unit)!.Level;
        if (level > before)
        {
            var next = LevelUpBill.Of(unit, level, units, resources);
            var spentCards = units.GetRequiredCardsAmountForNextLevel(unit.Rarity, before);
            yield return ui.OpenUiAsync(
                isInAcademy ? UiViews.Catalogue.HeroUpgradedPopup : UiViews.Catalogue.UnitUpgradedPopup,
                new UnitUpgradedPopupData(unit, level, next.OwnedCards, spentCards, next.RequiredCards));
        }

        Interactable = true;
    }

    void UpdateContent()
    {
        var unit = UiData.UnitDefinition;
        var level = units.GetUnit(unit)?.Level;
        messageHub.Publish(new UnitMessages.UnitSeenMessage(unit));

        headerTile.Show(unit);
        unitNameText.Content = unit.GetLocalizedName();
        unitImage.Sprite = icons.GetUnitIcon(unit);
        rarityText.Content = Loca.GetText($"{LocaKeys.Features.Rarity.RarityKey}.{unit.Rarity}");
        rarityDecoration.SetState(unit.Rarity.ToString());
        backgroundImage.Color = unitColors.GetDefinitionForUnit(unit.UnitId).MainColor;
        headerIllustration.ShowAnimatedHeaderIcon(unit.UnitId);

        battleStatsTab.SetData(unit, level ?? unit.GetMinimumCardLevel(), UiData.Buttons != UnitInfoPopupData.ButtonsVariant.None);
        page.SetSizeAlong(1, fullPageHeight - (Math.Max(0, StatsOnFullPage - battleStatsTab.StatCount) * HeightOfStat));
        UpdateBottomArea(unit, level);
    }

    void UpdateBottomArea(UnitDefinition unit, int? level)
    {
        manageButton.Owner.SetActive(UiData.Buttons == UnitInfoPopupData.ButtonsVariant.UpgradeAndManage);
        var isOwned = level is not null && UiData.Buttons != UnitInfoPopupData.ButtonsVariant.None;
        var criticalStep = isOwned ? units.GetCriticalDamageFactorIncreaseStep(unit.Rarity, level!.Value) : null;
        upgradeCriticalIndicator.SetActive(criticalStep is not null);
        upgradeCriticalText.Content = NumberLocalization.ToAddedPercentage(criticalStep ?? 0);

        var canGrow = isOwned && level < unit.GetMaximumCardLevel();
        upgradeButton.Owner.SetActive(canGrow);
        if (canGrow)
            SetupUpgradeButton(LevelUpBill.Of(unit, level!.Value, units, resources));
    }

    void SetupUpgradeButton(LevelUpBill bill)
    {
        upgradeButton.OnDisabledButtonClicked = () => ShowMissingResourcesInfo(bill);
        upgradeButton.ShowTwoLineContent(
            Loca.GetText(LocaKeys.Features.TrainingRoom.InfoPopup.Upgrade),
            NumberLocalization.ToSimpleValue(bill.RequiredGold),
            bill.HasGold ? upgradeButton.DefaultResourceColor : upgradeButton.NotEnoughResourceColor,
            icons.GetResourceIcon(ResourceIds.Gold, ""));
        upgradeButton.SetInteractable(bill.HasGold && bill.HasCards, desaturateOnDisable: true);
    }

    void ShowMissingResourcesInfo(LevelUpBill bill)
    {
        long gold = bill.RequiredGold - bill.OwnedGold, cards = bill.RequiredCards - bill.OwnedCards;
        string nameOfGold = Loca.GetText($"{LocaKeys.Features.Resources.Names.NamesKey}.{ResourceIds.Gold}", (int)gold);
        string nameOfCards = Loca.GetResourceTypeName(ResourceDefinition.UnitCardType, (int)cards);
        var text = (gold > 0, cards > 0) switch
        {
            (true, true) => Loca.GetText(LocaKeys.Base.UnitInfoPopup.TwoResourcesMissing, [$"{gold}", nameOfGold, $"{cards}", nameOfCards]),
            (true, false) => Loca.GetText(LocaKeys.Base.UnitInfoPopup.OneResourceMissing, [$"{gold}", nameOfGold]),
            (false, true) => Loca.GetText(LocaKeys.Base.UnitInfoPopup.OneResourceMissing, [$"{cards}", nameOfCards]),
            _ => null,
        };
        if (text is not null)
            messageHub.Publish(new FloatingTextMessages.SpawnFloatingTextMessage(text, IsLocaId: false));
    }
}
