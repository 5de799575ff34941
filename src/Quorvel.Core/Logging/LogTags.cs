namespace Quorvel.Core;

public enum CoreLoggerTags
{
    CoreLogger_Native = 0,
}

public enum CoreLoggerMessageBus
{
    MessageBus_General = 0,
}

public enum EngineRedirectCategory
{
    Engine_Debug = 0,
}

public enum LoggerShared
{
    GameShared_LoginFlow = 0,
    GameShared_AppLifecycle = 1,
}

public enum LoggerMarketing
{
    Marketing_TrackingService = 0,
}

public enum LoggerGame
{
    Game_Boot = 0,
    Game_Loca = 1,
    Game_Definitions = 2,
    Game_Error = 3,
    Game_Ui = 4,
    Game_Asset = 5,
    Game_GameStates = 6,
    Game_Audio = 7,
    Game_Tutorial = 8,
    Game_Tracking = 9,
    Game_Chat = 10,
    Game_UiChat = 11,
    Game_StatusIndicators = 12,
    Game_AllianceInbox = 13,
    Game_AlliancePlayerInbox = 14,
    Game_VideoReward = 15,
    Game_Production = 16,
    Game_ArenaLadder = 17,
    Game_Quest = 18,
    Game_Bot = 19,
    Game_Battle = 20,
    Game_Shop = 21,
    Game_Rewards = 22,
}
