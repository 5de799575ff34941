using Quorvel.Core;

namespace Quorvel.Ui;

/// <summary>The screen that covers everything while the game starts.</summary>
public static class UiAppLoadingMessages
{
    public sealed record InitializeAppLoadingScreen : IMessage;

    /// <summary>The first context is up.</summary>
    public sealed record DestroyAppLoadingScreen : IMessage;
}
