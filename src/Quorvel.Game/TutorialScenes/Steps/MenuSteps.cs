using System.Collections;
using Quorvel.Announcements;
using Quorvel.Application;
using Quorvel.Battle;
using Quorvel.Castle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Ladders;
using Quorvel.MainMenu;
using Quorvel.Tutorials;
using Quorvel.Ui;
using Quorvel.Units;

namespace Quorvel.TutorialScenes;

/// <summary>Tells the game something that a screen would tell it.</summary>
/// <typeparam name="T">The very kind of message: the hub delivers by it.</typeparam>
abstract class TellStep<T> : DirectTutorialStep where T : IMessage
{
    [Inject] protected readonly IMessageHubService messageHubService = null!;

    protected abstract T Message { get; }
    public override void Execute() => messageHubService.Publish(Message);
}

/// <summary>Opens a view that needs no data where it belongs.</summary>
abstract class OpenViewStep : DirectTutorialStep
{
    [Inject] readonly IUiService uiService = null!;

    protected abstract AssetReferenceUiDefinition View { get; }
    public override void Execute() => uiService.OpenUi(View);
}

// ------------------------------------------------------------------ tabs and panels

sealed class SetMainMenuTabStep : TellStep<UiMessages.SwitchMainMenuTabToggle>
{
    [Authored] readonly UiMessages.MainMenuTabType mainMenuTabType;
    protected override UiMessages.SwitchMainMenuTabToggle Message => new UiMessages.SwitchMainMenuTabToggle(mainMenuTabType);
}

sealed class OpenBattleTabTutorialStep : TellStep<GameStateMessages.ChangeStateMessage>
{
    protected override GameStateMessages.ChangeStateMessage Message => new GameStateMessages.ChangeStateMessage(MainMenuStateEvents.SwitchToBattleTabStateEvent);
}

sealed class OpenArenaLadderTutorialStep : TutorialStep
{
    [Inject] readonly IMessageHubService messageHubService = null!;
    [Inject] readonly IUiService uiService = null!;
    [Inject] readonly IUiRegistry uiRegistry = null!;

    /// <summary>
    /// Who comes from the campaign has the map over everything, also over the ladder.
    /// And while the menu is still on its way to the battle tab it does not listen: so it is asked until it does.
    /// </summary>
    public override IEnumerator Run()
    {
        uiService.CloseUi(UiViews.Catalogue.PveMap);
        while (!uiRegistry.IsUiOpen(UiViews.Catalogue.ArenaLadder))
        {
            messageHubService.Publish(new GameStateMessages.ChangeStateMessage(MainMenuStateEvents.SwitchToArenaLadderStateEvent));
            yield return Wait.Seconds(0.3f);
        }
    }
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
        new PvEBattleResultUiData(IsVictory: true, pveLadder.GetLadderProgress().NextClaimableStep, IsReplay: false));
}

/// <summary>The menu's tabs and the counters above them.</summary>
sealed class ShowTopBottomBarStep : DirectTutorialStep
{
    [Authored] readonly bool hide;
    [Authored] readonly UiMessages.MainMenuTabType initialTab;
    [Inject] readonly IUiService uiService = null!;

    public override void Execute()
    {
        if (hide)
        {
            uiService.CloseUi(UiViews.Catalogue.MainMenuBottomBar);
            uiService.CloseUi(UiViews.Catalogue.TopBar);
            return;
        }
        uiService.OpenUi(UiViews.Catalogue.MainMenuBottomBar, new MainMenuUIData(initialTab));
        uiService.OpenUi(UiViews.Catalogue.TopBar);
    }
}

// ------------------------------------------------------------------ map

sealed class ScrollPvEMapToConfigStep : TellStep<UiMessages.ScrollPvEMapToConfigMessage>
{
    [Authored] readonly int configId;
    [Authored] readonly int stepIndex;
    protected override UiMessages.ScrollPvEMapToConfigMessage Message => new UiMessages.ScrollPvEMapToConfigMessage(configId, stepIndex);
}

sealed class SwitchPvEMarkerStep : TellStep<UiMessages.SwitchPvEMarkerMessage>
{
    [Authored] readonly int mapId;
    [Authored] readonly string unitId = "";
    [Authored] readonly int unitAnimation;
    [Authored] readonly string monsterId = "";
    [Authored] readonly int monsterAnimation;
    [Authored] readonly bool useMonster;

    protected override UiMessages.SwitchPvEMarkerMessage Message =>
        new UiMessages.SwitchPvEMarkerMessage(mapId, unitId, monsterId, monsterAnimation, unitAnimation, useMonster);
}

sealed class TravelMapMarkerStep : TellStep<UiMessages.TravelMapMarkerMessage>
{
    [Authored] readonly int mapId;
    [Authored] readonly int encounterIndex;
    protected override UiMessages.TravelMapMarkerMessage Message => new UiMessages.TravelMapMarkerMessage(mapId, encounterIndex);
}

sealed class WaitForPvPUnlockedStep : TutorialStep
{
    [Inject] readonly IPveLadderDataProvider pveLadder = null!;

    public override IEnumerator Run()
    {
        yield return Wait.Until(pveLadder.IsPvpUnlocked);
    }
}

// ------------------------------------------------------------------ castle

/// <summary>Only a stage that is kept outlives the tutorial.</summary>
sealed class SwitchCastleStageStep : DirectTutorialStep
{
    [Authored] readonly string kitchenStage = "";
    [Authored] readonly bool saveStageChangeToServer;
    [Inject] readonly IPlayerService playerService = null!;
    [Inject] readonly IPlayersDataProvider players = null!;
    [Inject] readonly IMessageHubService messageHubService = null!;

    public override void Execute()
    {
        if (saveStageChangeToServer)
        {
            playerService.ChangeKitchenStage(kitchenStage);
            return;
        }
        players.GetOwnPlayer().KitchenStageId = kitchenStage;
        messageHubService.Publish(new PlayerMessages.ChangeKitchenStage(kitchenStage));
    }
}

sealed class PublishEnableGarrisonUnitMessageStep : TellStep<CastleMessages.EnableGarrisonUnits>
{
    protected override CastleMessages.EnableGarrisonUnits Message => new CastleMessages.EnableGarrisonUnits();
}

sealed class CollectGarrisonResourcesTutorialStep : TellStep<CastleMessages.ResourceCollectRequested>
{
    protected override CastleMessages.ResourceCollectRequested Message => new CastleMessages.ResourceCollectRequested();
}

sealed class SpawnCastleTutorialMonsterStep : TellStep<TutorialMessages.SpawnTutorialCastleMonsterMessage>
{
    [Authored] readonly MonsterAsset monsterAsset = new();
    protected override TutorialMessages.SpawnTutorialCastleMonsterMessage Message => new TutorialMessages.SpawnTutorialCastleMonsterMessage(monsterAsset.MonsterId);
}

sealed class RemoveCastleTutorialMonsterStep : TellStep<TutorialMessages.RemoveTutorialCastleMonsterMessage>
{
    [Authored] readonly MonsterAsset monsterAsset = new();
    protected override TutorialMessages.RemoveTutorialCastleMonsterMessage Message => new TutorialMessages.RemoveTutorialCastleMonsterMessage(monsterAsset.MonsterId);
}

sealed class WaitForFlyingResourceFinishedStep : TutorialStep
{
    [Inject] readonly IFlyingResourceDataProvider flyingResources = null!;

    public override IEnumerator Run()
    {
        yield return Wait.While(flyingResources.HasActiveFlyingResources);
    }
}
