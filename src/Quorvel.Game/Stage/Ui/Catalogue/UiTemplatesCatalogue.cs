using System.Reflection;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Every view of the game. A view's template is named after its field; a view without a template cannot be opened yet.</summary>
public sealed class UiTemplatesCatalogue : ConfigAsset, IAfterAuthored, IUnfinishedAsset
{
    [Authored] public AssetReferenceUiDefinition
        BlurredBackgroundPanel = new(), VignetteBackgroundPanel = new(), MainMenuBottomBar = new(), TopBar = new(), CastleTabPanel = new(),
        BattleTabPanel = new(), ShopTabPanel = new(), ComingSoonTabPanel = new(), TabBackgroundPanel = new(), FlyingResourcesContainer = new(),
        EventsTabPanel = new(), BattleHudPanel = new(), BattleResultPanel = new(), BattleResultRewardsPanel = new(),
        PvEBattleResultRewardPopup = new(), BattlePowerUpsSelectionPanel = new(), BattleLoadingScreen = new(), BattleBossRoulettePanel = new(),
        CollectableInfoPopup = new(), UnlockCollectablePopup = new(), ArenaUnlockPopup = new(), ArenaLadder = new(), PveMap = new(),
        MapLevelPreviewPopup = new(), UnlockDifficultyUI = new(), SeasonPassPanel = new(), SeasonPassBuyPopUp = new(),
        SeasonPassUnlockPopUp = new(), SeasonPassLevelUnlockPopUp = new(), SeasonPassStartPopUp = new(), TrainingRoomPanel = new(),
        UnitInfoPopup = new(), UnitUpgradedPopup = new(), CriticalHitInfoPopup = new(), HeroAcademyPanel = new(), HeroInfoPopup = new(),
        HeroUpgradedPopup = new(), GarrisonProductionPopup = new(), GarrisonProductionDetailsPopup = new(), CraftingRoomPanel = new(),
        CraftingRecipePopup = new(), ResourceInfoPopup = new(), CraftingMissingIngredientsPopup = new(), CraftingInProgressPopup = new(),
        SpellInfoPopup = new(), PowerupInfoPopup = new(), QuestsPanel = new(), QuestToaster = new(), FloatingTextPanel = new(),
        LootBoxOpeningPanel = new(), LootBoxOpeningOverviewPanel = new(), RewardPanel = new(), TutorialPanel = new(),
        TutorialIntroductionPanel = new(), TutorialInputBlocker = new(), TutorialInfoViewPanel = new(), AllianceLandingPanel = new(),
        AlliancePanel = new(), AllianceSetDetailsPanel = new(), AllianceSetBannerPanel = new(), AllianceSearchPanel = new(),
        SlowConnectionPanel = new(), SettingsPanel = new(), LeaderboardPanel = new(), LeaderboardRewardsPopup = new(), GenericTextPopup = new(),
        GenericDecisionPopup = new(), ServerSelectionPopup = new(), SlowConnectionPopup = new(), CrmInterstitialPopup = new(),
        CrmOfferScreenPopup = new(), ShopPopup = new(), ShopConfirmationPopup = new(), SupportPopup = new(), LootContainerInfoPopup = new(),
        RandomCardRewardInfoPopup = new(), GenericTooltip = new(), LockedFeaturePopup = new(), ChangeDisplayNamePopup = new(),
        RecoverAccountPopup = new(), ChangePortraitPopup = new(), LanguageSelectionPopup = new(), PremiumConfirmationPopup = new(),
        SubstitutionPopup = new(), AppRatingPopup = new(), AccountConflictPopup = new(), AllianceMemberSettingsPopup = new(),
        LoginOptionsPopup = new(), UpdateAccountPopup = new(), AccountConfirmationPopup = new(), AccountSettingsPopup = new(),
        ChangeEmailPopup = new(), ChangePasswordPopup = new(), SelectRegionPopup = new(), ServerCheatPopup = new(), UnitRevealPopup = new(),
        EndOfContentPopup = new(), RetentionTestSurveyPopup = new(), PlayerProfilePopup = new(), QuickUnitSwapPopup = new(),
        QuickSpellSwapPopup = new(), CollectRewardsPopup = new(), MonsterInfoPopup = new(), UnlockPvPPopup = new(), EventsIntroPopup = new(),
        NakamaLoginPopup = new(), GameLoadingScreen = new(), LoadingSpinner = new(), StatsPanel = new(), VideoClipPanel = new();

    public IEnumerable<AssetReferenceUiDefinition> All => Fields.Select(f => (AssetReferenceUiDefinition)f.GetValue(this)!);

    public IEnumerable<string> Missing => All.Where(view => !view.AssetReference.IsValid).Select(view => $"The view {view} has no template yet.");

    /// <summary>For content and scripts, which refer to views by name.</summary>
    public AssetReferenceUiDefinition? Find(string name) =>
        (AssetReferenceUiDefinition?)Fields.FirstOrDefault(field => field.Name == name)?.GetValue(this);

    static IEnumerable<FieldInfo> Fields =>
        typeof(UiTemplatesCatalogue).GetFields().Where(f => f.FieldType == typeof(AssetReferenceUiDefinition));

    public void OnAuthored()
    {
        foreach (var field in Fields)
            ((AssetReferenceUiDefinition)field.GetValue(this)!).Resolve(field.Name);
    }
}
