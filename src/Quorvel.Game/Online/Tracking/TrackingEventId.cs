using Quorvel.Records;

namespace Quorvel.Online;

/// <summary>Identifies a kind of event.</summary>
public sealed class TrackingEventId(string eventType, string eventName, TrackingEventScope eventScope)
{
    public const string SchemaVersion = "20240604132131";

    public static readonly TrackingEventId
        ShopClose = new("payment", "shop-close", TrackingEventScope.User),
        ShopOpen = new("payment", "shop-open", TrackingEventScope.User),
        ShopCancel = new("payment", "shop-cancel", TrackingEventScope.User),
        ShopError = new("payment", "shop-error", TrackingEventScope.System),
        ShopBuyAttempt = new("payment", "shop-buy-attempt", TrackingEventScope.User),
        ReadyToPlay = new("activity", "ready-to-play", TrackingEventScope.User),
        GameStatePerformance = new("technical", "game-state-performance", TrackingEventScope.System),
        DeviceSystemInfo = new("technical", "device-system-info", TrackingEventScope.System),
        QuestGotoClick = new("progress", "quest-go-to-click", TrackingEventScope.User),
        CommunityLinkOpen = new("special", "community-link-open", TrackingEventScope.User),
        Popup = new("special", "popup", TrackingEventScope.User),
        VideoNotAvailable = new("video-ads", "video-ads-not-available", TrackingEventScope.System),
        AnnouncementClick = new("special", "announcement-click", TrackingEventScope.User),
        DeviceIdentifierUpdate = new("activity", "device-identifier-update", TrackingEventScope.User),
        LoadingProgress = new("technical", "loading-process", TrackingEventScope.System);

    public string EventType { get; } = eventType;
    public string EventName { get; } = eventName;
    public TrackingEventScope EventScope { get; } = eventScope;
}

/// <summary>The events of this game's own features.</summary>
public static class FeatureTrackingEventId
{
    public static readonly TrackingEventId
        PremiumSpendAttempt = new("premium", "premium-spend-attempt", TrackingEventScope.User),
        AppConnection = new("technical", "app-connection", TrackingEventScope.User),
        TutorialStep = new("tutorial", "tutorial-step", TrackingEventScope.User),
        TutorialTechStep = new("technical", "tutorial-tech-step", TrackingEventScope.User),
        TutorialIntroSkippedStep = new("tutorial", "tutorial-skip-intro", TrackingEventScope.User),
        Popup = new("special", "popup", TrackingEventScope.User),
        AllianceFindClick = new("alliance", "alliance-find-click", TrackingEventScope.User),
        AllianceCreateClick = new("alliance", "alliance-create-click", TrackingEventScope.User),
        AllianceEditClick = new("alliance", "alliance-edit-click", TrackingEventScope.User),
        AllianceChatClick = new("alliance", "alliance-chat-click", TrackingEventScope.User),
        ProductionResourcesMissing = new("kitchen", "production-resources-missing", TrackingEventScope.User),
        ReachTrigger = new("progress", "reach-trigger", TrackingEventScope.User),
        BattleResult = new("battle", "battle-result", TrackingEventScope.System),
        PvEBattleResult = new("battle", "pve-battle-result", TrackingEventScope.System),
        BattleWaveEnd = new("battle", "battle-wave-end", TrackingEventScope.System),
        PvEBattleWaveEnd = new("battle", "pve-battle-wave-end", TrackingEventScope.System),
        BattleSpellUse = new("battle", "spell-use", TrackingEventScope.User),
        BattleHeroAbilityUse = new("battle", "hero-ability-use", TrackingEventScope.User),
        BattleManaPowerUp = new("battle", "mana-power-up", TrackingEventScope.User),
        // The same name for the player's choice and for the game's automatic one: only the scope differs.
        BattlePowerUpSelectUser = new("battle", "power-up-select", TrackingEventScope.User),
        PvEBattlePowerUpSelectUser = new("battle", "pve-power-up-select", TrackingEventScope.User),
        BattlePowerUpSelectSystem = new("battle", "power-up-select", TrackingEventScope.System),
        BattleStart = new("battle", "battle-start", TrackingEventScope.User),
        PvEBattleStart = new("battle", "pve-battle-start", TrackingEventScope.User),
        BattleWaveStart = new("battle", "battle-wave-start", TrackingEventScope.System),
        PvEBattleWaveStart = new("battle", "pve-battle-wave-start", TrackingEventScope.System),
        BattleUnitMerge = new("battle", "unit-merge", TrackingEventScope.User),
        PvEBattleUnitMerge = new("battle", "pve-unit-merge", TrackingEventScope.User);
}
