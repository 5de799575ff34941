using Quorvel.Data;

namespace Quorvel.Records;

public sealed class InventoryEntryDto : NakamaDto
{
    public PackedDto? Definition;
    public long Amount;
    public List<PackedDto> Traits = [];
}

public sealed class InventoryDto : NakamaDto
{
    public List<InventoryEntryDto> Entries = [];
}

public sealed class InventoryUpdateDto : NakamaDto
{
    public List<InventoryEntryDto> Entries = [];
}

public sealed class InventoryItemDefinitionDto : NakamaDto
{
    public string? DefinitionId;
    public List<PackedDto> Rewards = [];
    public List<PackedDto> PossibleTargets = [];
}

public sealed class UseItemMessage : NakamaMessage
{
    public DateTime UseAt;
    public string? DefinitionId;
    public PackedDto? SelectedTarget;
}
