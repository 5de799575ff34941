using Quorvel.Core;

namespace Quorvel.Announcements;

public static class RetentionTestMessages
{
    public sealed record SurveyRewardStateChanged(bool SurveyRewardGranted) : IMessage;

    /// <summary>Nobody is asked for his opinion while he chooses whom a new hero replaces.</summary>
    public sealed record PauseSurvey(bool IsPaused) : IMessage;
}
