namespace Quorvel.Core;

/// <summary>Reloads the game from its boot scene, reports its version and opens its store page.</summary>
public interface IApplicationService
{
    void Reload(ReloadReason reason, Action? onReloadComplete = null);

    string GetAppVersion();

    /// <summary>The build number assigned by the store, or 0 if there is none.</summary>
    int GetVersionCode();

    string GetFullVersionString();
    bool IsNetworkConnected();
    void OpenStorePage();
    void ShowRating();
    bool IsReloadScheduled { get; set; }
}

public enum ReloadReason
{
    ResumeFromBackground = 0,
    ConnectionTimeout = 1,
    ClientOutOfDate = 2,
    Error = 3,
    Cheat = 4,
    RecoverAccount = 5,
    LocaleChange = 6,
    AdminToolReload = 7,
    AccountUpdate = 8,
    SessionExpired = 9,
    NewGameStart = 10,
    NakamaDisconnect = 11,
}
