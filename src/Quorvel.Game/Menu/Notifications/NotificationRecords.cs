namespace Quorvel.Notifications;

public enum NotificationsEnvironment
{
    None = 0,
    Staging = 1,
    Production = 2,
}

/// <summary>Whether to use only the game's own notifications, or also those sent by a server.</summary>
public enum NotificationsType
{
    None = 0,
    LocalOnly = 1,
    LocalAndRemote = 2,
}

public enum NotificationsChannelImportance
{
    None = 0,
    Low = 2,
    Default = 3,
    High = 4,
}

public enum NotificationsStyle
{
    None = 0,
    BigTextStyle = 2,
}

public enum NotificationsErrorCode
{
    None = 0,
    Unknown = 1,
    NotificationsNotAllowed = 2,
    GatewayRegistrationFailed = 3,
    AlreadyInitialized = 4,
    InitializationFailed = 5,
    DeviceNotSupported = 10,
    FailedToCommunicateWithNative = 100,
    PushInstanceCouldNotBeCreated = 101,
    CouldNotRetrieveDeviceToken = 102,
}

/// <param name="ShouldRegisterPushGateway">Whether to register the device, so that a server can reach it.</param>
public readonly record struct NotificationsConfiguration(NotificationsEnvironment Environment, NotificationsType Type, bool ShouldRegisterPushGateway)
{
    public override string ToString() =>
        $"NotificationsConfiguration:\nEnvironment: {Environment}\nType: {Type}\nShouldRegisterPushGateway: {ShouldRegisterPushGateway}";
}

/// <summary>A group of notifications that the player can mute separately.</summary>
public readonly record struct NotificationChannel(string Id, string Name, string Description, NotificationsChannelImportance Importance)
{
    public override string ToString() => $"NotificationsChannel:\nId: {Id}\nName: {Name}\nDescription: {Description}\nImportance: {Importance}";
}

/// <param name="FireTime">In local time.</param>
public sealed record NotificationDetails(int NotificationId, string Title, string Content, DateTime FireTime, string ChannelId)
{
    public IReadOnlyDictionary<string, string> Data { get; init; } = new Dictionary<string, string>();
    public string SmallIcon { get; init; } = "";
    public string LargeIcon { get; init; } = "";
    public bool ShowInForeground { get; init; }
    public NotificationsStyle NotificationsStyle { get; init; }

    public override string ToString() => $"""
        Notifications Details:
        NotificationId: {NotificationId}
        Title: {Title}
        Content: {Content}
        FireTime: {FireTime:T}
        Data: {string.Join(Environment.NewLine, Data)}
        Icon: {LargeIcon}
        StatusBarIcon: {SmallIcon}
        ShowInForeground: {ShowInForeground}
        NotificationsStyle: {NotificationsStyle}
        """;

    /// <summary>For callers that collect the optional properties step by step.</summary>
    public sealed class Builder(int notificationId, string title, string content, DateTime fireTime, string channelId)
    {
        NotificationDetails details = new(notificationId, title, content, fireTime, channelId);

        public Builder SetData(IReadOnlyDictionary<string, string>? data) => With(details with { Data = data ?? new Dictionary<string, string>() });
        public Builder SetSmallIcon(string smallIcon) => With(details with { SmallIcon = smallIcon });
        public Builder SetLargeIcon(string largeIcon) => With(details with { LargeIcon = largeIcon });
        public Builder SetShowInForeground(bool showInForeground) => With(details with { ShowInForeground = showInForeground });
        public Builder SetNotificationsStyle(NotificationsStyle style) => With(details with { NotificationsStyle = style });

        public NotificationDetails Build() => details;

        Builder With(NotificationDetails next)
        {
            details = next;
            return this;
        }
    }
}

/// <summary>A notification that has been delivered.</summary>
public sealed record ReceivedNotification(string Title, string Content)
{
    public IReadOnlyDictionary<string, string> Data { get; init; } = new Dictionary<string, string>();

    public override string ToString() => $"ReceivedNotification:\nTitle: {Title}\nContent: {Content}\nData: {string.Join(Environment.NewLine, Data)}";
}

public sealed record NotificationsError(NotificationsErrorCode ErrorCode, string Message)
{
    public override string ToString() => $"ErrorCode: {ErrorCode} ErrorMessage: {Message}";
}
