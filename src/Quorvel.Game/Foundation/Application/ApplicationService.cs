using System.Collections;
using Quorvel.Configuration;
using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Application;

/// <summary>A process-wide service that can restart the game within the process. Does so by itself after a long time in the background.</summary>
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

    /// <summary>Also called by every reload, which clears all subscriptions.</summary>
    public void Initialize()
    {
        App.TargetFrameRate = FramesPerSecond;
        lastPauseTime = device.UtcNow;
        isReloadScheduled = false;
        messageHub.Subscribe<ApplicationStateMessages.OnPauseMessage>(OnPauseMessage, this);
    }

    // Uses the device's clock, because server time and debug tools can shift the game's clock.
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
            // While scenes are loading, the services that a reload needs may not exist yet.
            coroutineService.StartCoroutine(ReloadLater(reason, onReloadComplete));
            return;
        }

        dateTimeProvider.Reset();
        coroutineService.StopAllCoroutines();
        messageHub.Publish(new ApplicationMessages.OnReload(reason));
        messageHub.ClearAllChannelSubscriptions();
        Initialize();

        // A paused battle leaves a time scale of 0, which would stall the reload's timed waits.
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

        // An empty scene becomes active first: components of the old ones would keep using disposed services.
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

    /// <summary>Deactivates all scenes before any is unloaded, so that clean-up code still finds its services. This also aborts a start in progress.</summary>
    static void PutToSleep()
    {
        for (int i = Scenes.Loaded.Count - 1; i >= 0; i--)
        {
            foreach (var root in Scenes.Loaded[i].Roots.ToArray())
                root.Owner.SetActive(false);
        }
    }

    public string GetAppVersion() => App.Version;

    // Only mobile stores use version codes.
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

    /// <summary>Always false outside development builds.</summary>
    public bool IsReloadScheduled
    {
        get => ApplicationHelper.IsDevelopmentBuild && isReloadScheduled;
        set => isReloadScheduled = value;
    }
}
