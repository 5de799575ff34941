namespace Quorvel.Core;

/// <summary>Ask the screen for an alert without knowing the screen. All texts are already in the player's language.</summary>
public static class AlertMessages
{
    public sealed record ShowInfoMessage(string MessageText, string? ButtonText, Action? ButtonAction) : IMessage;

    public sealed record ShowErrorMessage(string MessageText, string? ButtonText, Action? ButtonAction, string? TraceId) : IMessage;

    public sealed record ShowAlertMessage(
        string HeadlineText,
        string MessageText,
        string? ButtonText,
        Action? ButtonAction,
        bool ShowSupportButton,
        bool ShowDeleteAccountButton,
        string? TraceId)
        : IMessage;

    public sealed record ShowAccountResetAlertMessage : IMessage;

    public sealed record GameError(string Headline, string Message, Action? ButtonAction, string? ButtonText) : IMessage;

    public sealed record Info(string Headline, string Message, Action? ButtonAction, string? ButtonText) : IMessage;
}

/// <summary>Shows or hides the layer that keeps the player from touching anything.</summary>
public sealed record ShowInteractionBlockerMessage(bool Show) : IMessage;
