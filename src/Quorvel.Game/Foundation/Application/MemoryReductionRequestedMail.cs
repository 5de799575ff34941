namespace Quorvel.Application;

/// <summary>The memory ran low while nobody could tidy up: whoever comes next does it.</summary>
public sealed record MemoryReductionRequestedMail;
