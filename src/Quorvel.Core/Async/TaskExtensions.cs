namespace Quorvel.Core;

public static class TaskExtensions
{
    /// <summary>Does nothing if the source is already cancelled: the code that cancelled it disposes it.</summary>
    public static void CancelAndDispose(this CancellationTokenSource token)
    {
        if (token.IsCancellationRequested)
            return;

        token.Cancel();
        token.Dispose();
    }
}
