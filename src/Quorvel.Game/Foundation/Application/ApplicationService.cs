using System.Collections;
using Quorvel.Configuration;
using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Application;

/// <summary>Lives as long as the process and brings everything else back to its beginning.</summary>
sealed class ApplicationService(
    IMessageHubService messageHub,
    ICoroutineService coroutineService,
    IDateTimeProvider dateTimeProvider,
    IDateTimeWrapper device,
    IMobileStorePageHandler? storePage,
    BuildConfig? buildConfig) : IApplicationService, IInitializable
{
    public const string StartupScene = "scenes/Boot", MainSceneName = "MainScene";

    const int FramesPerSecond = 30;
    const int MaxBackgroundTimeBeforeReloadInSeconds = 7200;
    const int MaxBackgroundTimeBeforeWakeupInSeconds = 1;

    DateTime lastPauseTime;
    bool isReloadScheduled;

    /// <summary>Runs at every reload, too: that has ended all subscriptions.</summary>
    public void Initialize()
    {
        App.TargetFrameRate = FramesPerSecond;
        lastPauseTime = device.UtcNow;
        isReloadScheduled = false;
        messageHub.Subscribe<ApplicationStateMessages.OnPauseMessage>(OnPauseMessage, this);
    }

    // On the device's clock: neither a server nor the tools of the developers change how long somebody was away.
    void OnPauseMessage(ApplicationStateMessages.OnPauseMessage message)
    {
        if (message.PauseStatus)
        {
            lastPauseTime = device.UtcNow;
            return;
        }

        double secondsAway = (device.UtcNow - lastPauseTime).TotalSeconds;
        if (secondsAway > MaxBackgroundTimeBeforeReloadInSeconds)
            Reload(ReloadReason.ResumeFromBackground);
        else if (secondsAway > MaxBackgroundTimeBeforeWakeupInSeconds)
            messageHub.Publish(new ApplicationMessages.OnWakeup());
    }

    public void Reload(ReloadReason reason, Action? onReloadComplete = null)
    {
        if (Scenes.IsLoading)
        {
            // It would arrive in the middle of the way back, without the services that it needs.
            coroutineService.StartCoroutine(ReloadLater(reason, onReloadComplete));
            return;
        }

        dateTimeProvider.Reset();
        coroutineService.StopAllCoroutines();
        messageHub.Publish(new ApplicationMessages.OnReload(reason));
        messageHub.ClearAllChannelSubscriptions();
        Initialize();

        // A battle that was halted would halt the way back too.
        Time.Scale = 1;
        coroutineService.StartCoroutine(ReloadRoutine(onReloadComplete));
    }

    IEnumerator ReloadLater(ReloadReason reason, Action? onReloadComplete)
    {
        yield return Wait.While(() => Scenes.IsLoading);
        Reload(reason, onReloadComplete);
    }

    static IEnumerator ReloadRoutine(Action? onReloadComplete)
    {
        PutToSleep();

        // An empty place takes over: the old one would go on asking for services that have gone.
        Scenes.SetActive(Scenes.Create("Reload"));
        for (int i = Scenes.Loaded.Count - 1; i >= 0; i--)
        {
            if (Scenes.Loaded[i] != Scenes.Active)
                Scenes.Unload(Scenes.Loaded[i]);
        }
        yield return Wait.Until(() => Scenes.Loaded.Count == 1);
        yield return Wait.Seconds(1);

        bool isMainSceneBack = false;
        Scenes.SceneLoaded += OnSceneLoaded;
        try
        {
            yield return Scenes.Load(StartupScene, SceneLoadMode.Single);
            while (!isMainSceneBack)
                yield return null;
        }
        finally
        {
            Scenes.SceneLoaded -= OnSceneLoaded;
        }
        onReloadComplete?.Invoke();

        void OnSceneLoaded(Scene scene, SceneLoadMode mode) => isMainSceneBack |= scene.Name == MainSceneName;
    }

    /// <summary>Before anything goes: whoever tidies up finds all that he needs. A start that was under way ends here, too.</summary>
    static void PutToSleep()
    {
        for (int i = Scenes.Loaded.Count - 1; i >= 0; i--)
        {
            foreach (var root in Scenes.Loaded[i].Roots.ToArray())
                root.Owner.SetActive(false);
        }
    }

    public string GetAppVersion() => App.Version;

    // No store counts the builds of this platform.
    public int GetVersionCode() => 0;

    public string GetFullVersionString()
    {
        string version = GetAppVersion();
        if (GetVersionCode() > 0)
            version += $" ({GetVersionCode()})";
        if (buildConfig is { BuildNumber.Length: > 0 })
            version += " #" + buildConfig.BuildNumber + (ApplicationHelper.IsDevelopmentBuild ? "-" + buildConfig.BuiltBranch : "");
        if (buildConfig is { BuildUser.Length: > 0 })
            version += $" ({buildConfig.BuildUser})";
        return version;
    }

    public bool IsNetworkConnected() => App.InternetReachable;
    public void OpenStorePage() => storePage?.OpenStorePage();
    public void ShowRating() => storePage?.ShowRating();

    /// <summary>Reads false outside of development builds.</summary>
    public bool IsReloadScheduled
    {
        get => ApplicationHelper.IsDevelopmentBuild && isReloadScheduled;
        set => isReloadScheduled = value;
    }
}
