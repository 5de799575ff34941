using Quorvel.Engine;

namespace Quorvel.Notifications;

static class NotificationsConstants
{
    public const string PushSettingsResourcesPath = "Notifications/" + nameof(NotificationsPushSettings);
}

/// <summary>The settings of a phone's push plugin. Desktops have none, so the game ships without this file, and all values are empty.</summary>
public sealed class NotificationsPushSettings : ConfigAsset
{
    static NotificationsPushSettings? instance;

    public static NotificationsPushSettings Instance =>
        instance ??= Packaged.Load<NotificationsPushSettings>(NotificationsConstants.PushSettingsResourcesPath) ?? new();

    [Authored] public string SenderId { get; private set; } = "";
    [Authored] public string ApiKey { get; private set; } = "";
    [Authored] public string AppId { get; private set; } = "";
    [Authored] public string DefaultPushIcon { get; private set; } = "";
    [Authored] public string DefaultPushChannel { get; private set; } = "";

    [OnEngineStart]
    internal static void Forget() => instance = null;
}
