using Quorvel.Battle;
using Quorvel.Engine;

namespace Quorvel.Debug;

/// <summary>Shows the name of the running battle in the debug panel.</summary>
public sealed class BattleDebugView : Component
{
    const string MatchConfigSuffix = "MatchConfig";

    [Authored] Text mapName = null!;

    protected override void OnEnabled() =>
        mapName.Content = Scenes.Active.Container is { } now && now.TryResolve<BattleInitModel>(out var battle) && battle.HasConfig()
            ? battle.GetConfig().Name.Replace(MatchConfigSuffix, "", StringComparison.Ordinal) : "";
}
