namespace Quorvel.Core;

/// <summary>The way back to the boot scene, and what the game knows about itself.</summary>
public interface IApplicationService
{
    void Reload(ReloadReason reason, Action? onReloadComplete = null);

    string GetAppVersion();

    /// <summary>The store's number of this build; 0 where no store gives one.</summary>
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
