using Nakama;
using Newtonsoft.Json;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Records;

namespace Quorvel.Online;

/// <summary>The content of a notification from the server.</summary>
public enum NotificationCode
{
    None = 0,
    PLAYER = 100,
    SPELL_LOADOUT = 101,
    DECK = 102,
    CRAFTING_STATE = 103,
    LADDER_PROGRESS = 104,
    ROOM = 105,
    CURRENT_ROOMS = 106,
    UNIT = 107,
    INVENTORY = 108,
    VIDEO_REWARD = 109,
    SEASON_PASS_EVENT = 200,
    POOL_TASK_LIST = 201,
    POOL_TASK = 202,
    QUESTLINES = 203,
    TROPHY_EVENT = 204,
    STATUS_INDICATORS = 300,
    REWARD_RESPONSE = 301,
    PRODUCTION = 302,
    ACTIVE_PRODUCTIONS = 303,
    TRACKING_EVENT = 400,
}

/// <summary>Passes the server's notifications to the handlers of their content.</summary>
public sealed class NakamaNotificationHandler : IDisposable
{
    readonly IMessageHubService messageHubService;
    readonly ProtoHandlerService protoHandlerService;
    readonly LocalLogger logger = new(LoggerNakama.Nakama_Notification);
    readonly Dictionary<NotificationCode, Action<IApiNotification>> _notificationHandlers;

    public NakamaNotificationHandler(IMessageHubService messageHubService, ProtoHandlerService protoHandlerService)
    {
        (this.messageHubService, this.protoHandlerService) = (messageHubService, protoHandlerService);
        messageHubService.Subscribe<NakamaSocketChangedMessage>(OnSocketChanged, this);
        logger.Log("notification handler created");
        _notificationHandlers = new()
        {
            [NotificationCode.PLAYER] = Parse<PlayerDto>,
            [NotificationCode.SPELL_LOADOUT] = Parse<CurrentSpellsDto>,
            [NotificationCode.DECK] = Parse<DeckDto>,
            [NotificationCode.CRAFTING_STATE] = Parse<CraftingStateDto>,
            [NotificationCode.LADDER_PROGRESS] = Parse<LadderProgressDto>,
            [NotificationCode.ROOM] = Parse<RoomDto>,
            [NotificationCode.CURRENT_ROOMS] = Parse<CurrentRoomsDto>,
            [NotificationCode.UNIT] = Parse<UnitDto>,
            [NotificationCode.INVENTORY] = Parse<InventoryDto>,
            [NotificationCode.VIDEO_REWARD] = Parse<VideoRewardStateDto>,
            [NotificationCode.SEASON_PASS_EVENT] = Parse<SeasonPassEventDto>,
            [NotificationCode.POOL_TASK_LIST] = Parse<PoolTaskListDto>,
            [NotificationCode.POOL_TASK] = Parse<PoolTaskDto>,
            [NotificationCode.QUESTLINES] = Parse<QuestlinesDto>,
            [NotificationCode.TROPHY_EVENT] = Parse<TrophyEventStateDto>,
            [NotificationCode.STATUS_INDICATORS] = Parse<StatusIndicatorsDto>,
            [NotificationCode.REWARD_RESPONSE] = Parse<RewardsReceivedResponse>,
            [NotificationCode.PRODUCTION] = Parse<ProductionDto>,
            [NotificationCode.ACTIVE_PRODUCTIONS] = Parse<ActiveProductionsDto>,
            [NotificationCode.TRACKING_EVENT] = Parse<TrackingEventDto>,
        };
    }

    public void Dispose() => messageHubService.UnsubscribeAll(this);

    void OnSocketChanged(NakamaSocketChangedMessage message)
    {
        message.Socket.ReceivedNotification -= Socket_ReceivedNotification;
        if (!message.IsSocketOpen)
            return;
        message.Socket.ReceivedNotification += Socket_ReceivedNotification;
        logger.Log("socket open: now subscribed to notifications");
    }

    /// <summary>Called on the socket's own thread.</summary>
    void Socket_ReceivedNotification(IApiNotification notification) => MainThread.Post(() => Handle(notification));

    void Handle(IApiNotification notification)
    {
        var code = (NotificationCode)notification.Code;
        logger.Log($"now parsing notification with code '{code}'");
        if (_notificationHandlers.TryGetValue(code, out var handle))
            handle(notification);
        else
            logger.Error($"notification with Code '{code}' is not handled");
    }

    void Parse<T>(IApiNotification notification) where T : NakamaMessage => ParseNotification<T>(notification.Content).Forget();

    async Task ParseNotification<T>(string jsonContent) where T : NakamaMessage
    {
        logger.Log($"now parsing notification message content as '{typeof(T).Name}'\nmessage content:\n{PayloadText.Describe(jsonContent)}");
        try
        {
            var record = JsonConvert.DeserializeObject<T>(jsonContent, DataMapper.JsonSettings) ?? throw new JsonException("The text is empty.");
            await protoHandlerService.Handle(record, isSocketPush: false, warnIfNotHandled: true);
        }
        catch (Exception exception)
        {
            logger.Error($"failed to parse notification content into type {typeof(T).Name}:\n{exception.Message}");
        }
    }
}
