namespace Quorvel.Core;

public static class NetworkConstants
{
    /// <summary>Seconds that must be left of a deadline for a request to be worth sending.</summary>
    public const float RequestMinRemainingSeconds = 1;
}
