using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Debug;

/// <summary>Lets a game server store players under a name, for testing with them.</summary>
[DebugCategory("Account - Export/Import")]
public sealed class DebugAccountExportOptions : DebugCustomOptions<DebugAccountExportOptions>
{
    const string ExportNameKey = "cheat_account_exportName", Copy = "Account - Copy";

    [DebugEntry(sort: 1)] public string ExportName { get; set; } = Prefs.GetText(ExportNameKey);
    [DebugEntry(sort: 2)] public bool Override { get; set; }
    [DebugEntry("Adjust Times", 4)] public bool AdjustTimes { get; set; }
    [DebugEntry("From Player ID", 1, Category = Copy)] public string FromPlayerId { get; set; } = "";
    [DebugEntry("From Player Nickname", 2, Category = Copy)] public string FromPlayerName { get; set; } = "";

    [DebugEntry(sort: 3)]
    public void Export()
    {
        Prefs.Set(ExportNameKey, ExportName);
        TellServer("export-player", ("name", ExportName), ("override", Override));
    }

    [DebugEntry(sort: 5)]
    public void Import()
    {
        Prefs.Set(ExportNameKey, ExportName);
        TellServer("import-player", Reload, ("name", ExportName), ("adjust-times", AdjustTimes));
    }

    [DebugEntry("Copy Player", 3, Category = Copy)]
    public void CopyPlayer() => TellServer("copy-player", Reload, ("source-player-id", FromPlayerId), ("source-player-name", FromPlayerName));

    static void Reload() => Get<IApplicationService>().Reload(ReloadReason.Cheat);
}
