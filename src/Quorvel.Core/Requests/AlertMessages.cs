namespace Quorvel.Core;

/// <summary>Requests to show an alert. All texts are already localised.</summary>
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

/// <summary>Shows or hides the layer that blocks all touches.</summary>
public sealed record ShowInteractionBlockerMessage(bool Show) : IMessage;
