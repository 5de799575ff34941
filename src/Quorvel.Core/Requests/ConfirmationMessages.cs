namespace Quorvel.Core;

public static class ConfirmationMessages
{
    /// <param name="Picture">A sprite over the question.</param>
    /// <param name="AdvisesCancel">Who confirms loses something: the green button cancels.</param>
    public sealed record ShowConfirmationMessage(
        string HeadlineText,
        string MessageText,
        string ConfirmButtonText,
        string CancelButtonText,
        Action? ConfirmAction,
        Action? CancelAction,
        object? Picture = null,
        bool AdvisesCancel = false)
        : IMessage;
}
