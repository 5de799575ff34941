namespace Quorvel.Core;

public static class ConfirmationMessages
{
    /// <param name="ConfirmButtonText">The text of the green button, which is the recommended choice.</param>
    /// <param name="Picture">A sprite above the question.</param>
    public sealed record ShowConfirmationMessage(
        string HeadlineText,
        string MessageText,
        string ConfirmButtonText,
        string CancelButtonText,
        Action? ConfirmAction,
        Action? CancelAction,
        object? Picture = null)
        : IMessage;

    /// <summary>Asks before something is lost. The green button keeps it, so that a hasty tap loses nothing.</summary>
    public static ShowConfirmationMessage BeforeLoss(
        string headline, string message, string keep, string lose, Action onLose, Action? onKeep = null, object? picture = null) =>
        new(headline, message, ConfirmButtonText: keep, CancelButtonText: lose, ConfirmAction: onKeep, CancelAction: onLose, picture);
}
