using System.Collections;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>The game is in a battle.</summary>
sealed class BattleContextState(BattleInitModel battleInitModel) : AGameContextState
{
    [Inject] readonly IUiService uiService = null!;

    protected override string StateScenePath => "scenes/BattleContextScene";
    protected override bool ActivateStateSceneAfterLoad => true;

    protected override IEnumerator BeforeContextLoading()
    {
        // From here on: the loading screen may open before the battle's own states get to work, and must find it loading.
        battleInitModel.SetBattleLoading(true);
        yield break;
    }

    protected override IEnumerator AfterContextLoading()
    {
        yield return uiService.OpenUiAsync(UiViews.Catalogue.BattleLoadingScreen, UiLayers.Loading);
    }
}
