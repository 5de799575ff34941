using System.Collections;
using Quorvel.Assets;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>The game's state during a battle.</summary>
sealed class BattleContextState(BattleInitModel battleInitModel, BattleInitService battleInitService, IconFactory iconFactory) : AGameContextState
{
    [Inject] readonly IUiService uiService = null!;

    protected override string StateScenePath => "scenes/BattleContextScene";
    protected override bool ActivateStateSceneAfterLoad => true;

    protected override IEnumerator BeforeContextLoading()
    {
        // Loaded before the scene, which begins by finding an opponent: the loading screen then shows the opponent with one of these portraits.
        battleInitModel.SetBattleLoading(true);
        yield return iconFactory.PreloadIconsOfType(SpriteCategories.PlayerIcons);
        yield return uiService.OpenUiAsync(UiViews.Catalogue.BattleLoadingScreen, UiLayers.Loading);
    }

    // Preloads the loading screen for the way back, so that no frame is empty when the battle is left.
    protected override IEnumerator AfterContextLoading() => uiService.PreloadUi(UiViews.Catalogue.GameLoadingScreen, UiLayers.Loading);
    protected override IEnumerator BeforeContextUnload() { yield break; }

    protected override IEnumerator AfterContextUnload()
    {
        iconFactory.ReleaseIconsOfType(SpriteCategories.PlayerIcons);

        // The battle may have been left before it began.
        battleInitService.ExitBattle();
        yield break;
    }
}
