namespace Quorvel.Core;

public static class ConfirmationMessages
{
    public sealed record ShowConfirmationMessage(
        string HeadlineText,
        string MessageText,
        string ConfirmButtonText,
        string CancelButtonText,
        Action? ConfirmAction,
        Action? CancelAction)
        : IMessage;
}
