using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Device;
using Quorvel.Engine;
using Quorvel.Offline;
using Quorvel.Records;

namespace Quorvel.Debug;

/// <summary>Starts the game again, with or without what the player has.</summary>
[DebugCategory("Account - Session")]
public sealed class DebugAccountSessionOptions : DebugCustomOptions<DebugAccountSessionOptions>
{
    [DebugEntry("Logout")]
    public void Logout() => Relogin();

    [DebugEntry("Re-login")]
    public void Relogin()
    {
        var application = Get<IApplicationService>();
        application.Reload(ReloadReason.Cheat, () => application.IsReloadScheduled = false);
    }

    /// <summary>What is deleted are the settings of this device. The progress stays: see <see cref="DeleteOfflineSaveData"/>.</summary>
    [DebugEntry("Delete player data - the current account is lost!")]
    public void DeletePlayerData()
    {
        DeleteAllPlayerPreferences();
        Logout();
    }

    [DebugEntry("Delete cached GD data")]
    public void DeleteGameDesignData() => Get<ICacheDataProvider>().DeleteCachedData<GameDesignResponse>();

    [DebugEntry("Delete cached translations")]
    public void DeleteCachedTranslations() => Get<ICacheDataProvider>().DeleteCachedData<LocaResponse>();

    [DebugEntry("Delete all preferences")]
    public void DeleteAllPlayerPreferences() => Prefs.DeleteAll();

    [DebugEntry("Delete Offline Save Data")]
    public void DeleteOfflineSaveData()
    {
        Get<IOfflineProgress>().DeleteProgress();
        Relogin();
    }
}

/// <summary>A game server keeps players under a name, to try things out with them.</summary>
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

[DebugCategory("Account - Global Speed")]
public sealed class DebugAccountOptions : DebugCustomOptions<DebugAccountOptions>
{
    const string Splitwell = "Account - Splitwell", Local = "Account - Local";
    const string NameKey = "SECURE_DATA_NAME_KEY", MasterToken = "SECURE_DATA_MASTER_LOGIN_TOKEN", Password = "SECURE_DATA_PASSWORD_KEY";

    /// <summary>Of the clock that productions, events and seasons follow. Battles and pictures keep theirs.</summary>
    [DebugEntry("Game Speed", Min = 1, Max = 100)]
    public int GameSpeed
    {
        get => GameSpeedService.GameSpeed;
        set
        {
            var startedAt = Get<GameSpeedService>().UpdateGameSpeed(value);
            TellServer("game-speed", ("modifier", value), ("startedAt", startedAt.ToSerializableString()));
        }
    }

    [DebugEntry("Test Name", 1, Category = Splitwell)] public string TestName { get; set; } = "";
    [DebugEntry("Group Name", 2, Category = Splitwell)] public string GroupName { get; set; } = "";

    [DebugEntry("Override A/B Test Group", 3, Category = Splitwell)]
    public void OverrideABTestGroup()
    {
        DebugAccountSessionOptions.Instance.DeleteGameDesignData();
        TellServer("ab-test-override", ("test_name", TestName), ("group_name", GroupName));
    }

    [DebugEntry("Break local account", Category = Local)] public void BreakLocalAccount() => Break(NameKey);
    [DebugEntry("Break master token", Category = Local)] public void BreakMasterTokenForAccount() => Break(MasterToken);
    [DebugEntry("Break password token", Category = Local)] public void BreakPasswordForAccount() => Break(Password);
    [DebugEntry("Break master & password token", Category = Local)] public void BreakMasterAndPasswordForAccount() => Break(MasterToken, Password);

    [DebugEntry("Request a Recovery token for this account", Category = "Account - Recovery")]
    public void CheatRequestRecoveryToken() => TellServer("account-token");

    /// <summary>Shows how the game starts with credentials that its server refuses.</summary>
    static void Break(params string[] secrets)
    {
        var server = Get<NetworkModel>().SelectedServer ?? throw new NotNowException("no server was chosen");
        foreach (string secret in secrets)
            Get<ISecureDataService>().Save(server.MasterUrl + secret, "broken on purpose");
        DebugAccountSessionOptions.Instance.Relogin();
    }
}
