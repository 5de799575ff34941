namespace Quorvel.Core;

public static class TaskExtensions
{
    /// <summary>A source that was cancelled before is left to whoever cancelled it.</summary>
    public static void CancelAndDispose(this CancellationTokenSource token)
    {
        if (token.IsCancellationRequested)
            return;

        token.Cancel();
        token.Dispose();
    }
}
