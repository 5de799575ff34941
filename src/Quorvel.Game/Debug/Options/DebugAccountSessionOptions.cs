using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Offline;
using Quorvel.Records;

namespace Quorvel.Debug;

/// <summary>Restarts the game, with or without the player's data.</summary>
[DebugCategory("Account - Session")]
public sealed class DebugAccountSessionOptions : DebugCustomOptions<DebugAccountSessionOptions>
{
    const string BeginAnew = "Yes, and put the old progress aside";

    [DebugEntry("Logout")]
    public void Logout() => Relogin();

    [DebugEntry("Re-login")]
    public void Relogin()
    {
        var application = Get<IApplicationService>();
        application.Reload(ReloadReason.Cheat, () => application.IsReloadScheduled = false);
    }

    /// <summary>Only deletes the settings of this device. <see cref="DeleteOfflineSaveData"/> deletes the progress.</summary>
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

    /// <summary>Deletes the player's entire progress, after asking for confirmation.</summary>
    [DebugEntry("Delete Offline Save Data")]
    public void DeleteOfflineSaveData() => OfferOnce("Begin anew, as a new player?", [BeginAnew, "No"], answer =>
    {
        if (answer != BeginAnew)
            return;
        Get<IOfflineProgress>().DeleteProgress();
        Relogin();
    });
}
