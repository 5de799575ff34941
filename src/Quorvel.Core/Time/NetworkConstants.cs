namespace Quorvel.Core;

public static class NetworkConstants
{
    /// <summary>In seconds: what a request needs to have left to be worth sending.</summary>
    public const float RequestMinRemainingSeconds = 1;
}
