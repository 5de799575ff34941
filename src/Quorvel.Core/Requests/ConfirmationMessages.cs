namespace Quorvel.Core;

public static class ConfirmationMessages
{
    /// <param name="ConfirmButtonText">On the green button, which is what we advise: where something would be lost, it keeps it.</param>
    /// <param name="Picture">A sprite over the question.</param>
    public sealed record ShowConfirmationMessage(
        string HeadlineText,
        string MessageText,
        string ConfirmButtonText,
        string CancelButtonText,
        Action? ConfirmAction,
        Action? CancelAction,
        object? Picture = null)
        : IMessage;
}
