using Quorvel.Core;

namespace Quorvel.Announcements;

public static class RetentionTestMessages
{
    public sealed record SurveyRewardStateChanged(bool SurveyRewardGranted) : IMessage;

    /// <summary>Pauses the survey while the player chooses the hero to be replaced.</summary>
    public sealed record PauseSurvey(bool IsPaused) : IMessage;
}
