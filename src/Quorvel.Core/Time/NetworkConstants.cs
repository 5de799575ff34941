namespace Quorvel.Core;

public static class NetworkConstants
{
    /// <summary>Requests with fewer seconds than this left until their deadline aren't worth sending.</summary>
    public const float RequestMinRemainingSeconds = 1;
}
