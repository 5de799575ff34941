using Quorvel.Core;
using Quorvel.Data;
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
