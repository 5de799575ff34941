namespace Quorvel.Application;

/// <summary>Left by a battle in which memory ran low. The main menu frees memory when it loads.</summary>
public sealed record MemoryReductionRequestedMail;
