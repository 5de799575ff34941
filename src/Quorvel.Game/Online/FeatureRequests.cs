using Quorvel.Data;
using Quorvel.Simulation;

namespace Quorvel.Online;

// The features' requests to a game server. Without a server, the features handle them themselves.

public sealed class TaskPoolRefillDailyRequest : NakamaRequest;

public sealed class RankingPlayerTrophiesRequest : NakamaRequest;
public sealed class RankingCriticalDamageRequest : NakamaRequest;

public sealed class SeasonPassRequest : NakamaRequest;
public sealed class MarkSeasonPassSeenRequest : NakamaRequest;
public class BuySeasonPassMessage : NakamaMessage;
public sealed class BuySeasonPassWithLevelsMessage : BuySeasonPassMessage;

public sealed class TrophyEventStartEventRequest : NakamaMessage;
public sealed class TrophyEventEndEventRequest : NakamaMessage;
public sealed class TrophyEventClaimRequest : NakamaMessage;

/// <summary>Which tutorials the player has finished.</summary>
public sealed class TutorialStateCollection : NakamaMessage
{
    public TutorialState[] tutorialStates = [];
}

public sealed class TutorialState : NakamaMessage
{
    public TutorialKeys tutorialKey;
    public bool isFinished;
}
