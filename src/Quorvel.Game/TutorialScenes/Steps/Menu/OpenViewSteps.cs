using Quorvel.Crafting;
using System.Collections;
using Quorvel.Announcements;
using Quorvel.Battle;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Tutorials;
using Quorvel.Ui;
using Quorvel.Units;

namespace Quorvel.TutorialScenes;

/// <summary>Opens a view without data on its default layer.</summary>
abstract class OpenViewStep : DirectTutorialStep
{
    [Inject] readonly IUiService uiService = null!;

    protected abstract AssetReferenceUiDefinition View { get; }
    public override void Execute() => uiService.OpenUi(View);
}

sealed class OpenGarrisonProductionPopupTutorialStep : OpenViewStep
{
    protected override AssetReferenceUiDefinition View => UiViews.Catalogue.GarrisonProductionPopup;
}

sealed class OpenPvPUnlockPopupStep : OpenViewStep
{
    protected override AssetReferenceUiDefinition View => UiViews.Catalogue.UnlockPvPPopup;
}

sealed class OpenTrainingRoomTutorialStep : TutorialStep
{
    [Inject] readonly IUiService uiService = null!;
    public override IEnumerator Run() => uiService.OpenUiAsync(UiViews.Catalogue.TrainingRoomPanel);
}

sealed class OpenChangeDisplayNamePopupStep : TutorialStep
{
    [Inject] readonly IUiService uiService = null!;
    public override IEnumerator Run() => uiService.OpenUiAsync(UiViews.Catalogue.ChangeDisplayNamePopup);
}

sealed class OpenQuickSpellSwapStep : DirectTutorialStep
{
    [Authored] readonly string spellDefinitionId = "";
    [Inject] readonly IUiService uiService = null!;
    public override void Execute() => uiService.Open(new QuickSpellSwapPopupData(spellDefinitionId));
}

sealed class OpenRevealUnitStep : DirectTutorialStep
{
    [Authored] readonly string unitId = "";
    [Inject] readonly IUiService uiService = null!;
    [Inject] readonly IGameDefinitionDataProvider definitions = null!;

    public override void Execute() =>
        uiService.Open(new UnitRevealUiData(definitions.Get<UnitDefinition>(unitId)), UiLayers.Popups);
}

sealed class OpenBattleResultPopupStep : DirectTutorialStep
{
    [Inject] readonly IUiService uiService = null!;
    [Inject] readonly IPveLadderDataProvider pveLadder = null!;

    public override void Execute() => uiService.OpenUi(
        UiViews.Catalogue.PvEBattleResultRewardPopup,
        new PvEBattleResultUiData(IsVictory: true, pveLadder.GetLatestWonStep(), IsReplay: false));
}

sealed class OpenCraftingPanelTutorialStep : DirectTutorialStep
{
    [Authored] readonly CraftingRoomPresenter.Tab initialTab;
    [Inject] readonly IUiService uiService = null!;

    public override void Execute() => uiService.Open(new CraftingRoomData(initialTab));
}
