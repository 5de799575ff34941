using System.Collections;
using Quorvel.Assets;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>Selects the first battle for new players, who start there instead of choosing it on the map.</summary>
sealed class FirstPvEBattleSetupState(BattleInitModel battleInitModel, IAssetLoader assetLoader, IconFactory iconFactory)
    : ALoadingStateChartState
{
    const string ConfigSuffix = "MatchConfig";
    const string FirstBattle = $"PvELevel01{ConfigSuffix}";

    /// <summary>The battle named on the command line, for development.</summary>
    public static string? AskedForBattle => App.Args is ["--battle", var name, ..] ? name : null;

    protected override IEnumerator Load()
    {
        coroutineService.StartCoroutine(iconFactory.PreloadIconsOfType(SpriteCategories.Resources));
        var name = AskedForBattle is { } asked ? asked + ConfigSuffix : FirstBattle;
        yield return assetLoader.LoadAssetsByLabel<MatchConfig>(name);
        var config = assetLoader.GetAsset<MatchConfig>(name);
        if (name == FirstBattle)
            config.PvELevel = 1;
        battleInitModel.SetConfig(config);
    }
}
