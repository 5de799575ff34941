using System.Collections;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.GameStates;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>Whoever plays for the first time finds himself in the first battle: nobody has chosen it, so it is chosen here.</summary>
sealed class FirstPvEBattleSetupState(
    BattleInitModel battleInitModel, IAssetLoader assetLoader, ICoroutineService coroutineService, IconFactory iconFactory)
    : AActivityStateChartState
{
    const string FirstBattle = "PvELevel01MatchConfig";

    protected override void OnDoActivity()
    {
        coroutineService.StartCoroutine(iconFactory.PreloadIconsOfType(SpriteCategories.Resources));
        coroutineService.StartCoroutine(SetConfig());
    }

    IEnumerator SetConfig()
    {
        yield return assetLoader.LoadAssetsByLabel<MatchConfig>(FirstBattle);
        var config = assetLoader.GetAsset<MatchConfig>(FirstBattle);
        config.PvELevel = 1;
        battleInitModel.SetConfig(config);
        Complete();
    }
}
