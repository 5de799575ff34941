using System.Collections;
using Quorvel.Assets;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>The game is in a battle.</summary>
sealed class BattleContextState(BattleInitModel battleInitModel, BattleInitService battleInitService, IconFactory iconFactory) : AGameContextState
{
    [Inject] readonly IUiService uiService = null!;

    protected override string StateScenePath => "scenes/BattleContextScene";
    protected override bool ActivateStateSceneAfterLoad => true;

    protected override IEnumerator BeforeContextLoading()
    {
        // Before the scene: the first thing that happens there is that an opponent is found, and the loading screen introduces him. He gets
        // one of the faces that are there.
        battleInitModel.SetBattleLoading(true);
        yield return iconFactory.PreloadIconsOfType(SpriteCategories.PlayerIcons);
        yield return uiService.OpenUiAsync(UiViews.Catalogue.BattleLoadingScreen, UiLayers.Loading);
    }

    // The way back: no frame without anything on it, so the next loading screen is there before the battle goes.
    protected override IEnumerator AfterContextLoading() => uiService.PreloadUi(UiViews.Catalogue.GameLoadingScreen, UiLayers.Loading);
    protected override IEnumerator BeforeContextUnload() { yield break; }

    protected override IEnumerator AfterContextUnload()
    {
        iconFactory.ReleaseIconsOfType(SpriteCategories.PlayerIcons);

        // It may have been left before it began.
        battleInitService.ExitBattle();
        yield break;
    }
}
