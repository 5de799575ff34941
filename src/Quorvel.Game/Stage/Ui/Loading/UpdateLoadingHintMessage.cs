using Quorvel.Core;

namespace Quorvel.Ui;

public sealed record UpdateLoadingHintMessage(string Hint, string StepHash) : IMessage;
