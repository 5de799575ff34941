using Quorvel.Data;
using Quorvel.Simulation;

namespace Quorvel.Online;

// What features ask of a game server, where there is one. Without it they answer themselves.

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

/// <summary>Which lessons the player has finished.</summary>
public sealed class TutorialStateCollection : NakamaMessage
{
    public TutorialState[] tutorialStates = [];
}

public sealed class TutorialState : NakamaMessage
{
    public TutorialKeys tutorialKey;
    public bool isFinished;
}
