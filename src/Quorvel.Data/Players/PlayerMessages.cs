using Quorvel.Core;

namespace Quorvel.Data;

public static class PlayerMessages
{
    public sealed record PlayerUpdatedMessage(Player Player) : IMessage;

    public sealed record ChangeDisplayNameResponseReceived(bool IsValid, string ErrorMessage) : IMessage;

    public sealed record ResendEmailConfirmationMailResponseReceived(bool Success) : IMessage;

    /// <summary>The player has reached another stage of the kitchen.</summary>
    public sealed record ChangeKitchenStage(string KitchenStage) : IMessage;

    /// <summary>The castle shows the new stage.</summary>
    public sealed record OnKitchenStageChanged(string KitchenStage) : IMessage;
}
