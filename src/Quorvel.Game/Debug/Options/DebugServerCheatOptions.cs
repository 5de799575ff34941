using Quorvel.Core;
using Quorvel.Ui;

namespace Quorvel.Debug;

/// <summary>Cheats that the game server runs itself. It also provides their list.</summary>
[DebugCategory("Server Cheats")]
public sealed class DebugServerCheatOptions : DebugCustomOptions<DebugServerCheatOptions>
{
    [DebugEntry("Open Server Cheats", 0)]
    public void ServerCheats() => Get<IUiService>().Open(new ServerCheatUiData(Get<CheatModel>().Cheats.Values));
}
