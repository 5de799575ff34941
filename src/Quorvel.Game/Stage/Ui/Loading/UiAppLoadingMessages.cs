using Quorvel.Core;

namespace Quorvel.Ui;

/// <summary>Messages to the screen that covers everything while the game starts.</summary>
public static class UiAppLoadingMessages
{
    public sealed record InitializeAppLoadingScreen : IMessage;

    /// <summary>Published when a context is ready.</summary>
    public sealed record DestroyAppLoadingScreen : IMessage;
}
