using Quorvel.Data;

namespace Quorvel.Records;

public sealed class ArenaDefinitionDto : NakamaDto
{
    public string? Id;
    public int Level;
    public string? Name;
    public List<ResourceDto> WinResources = [];
    public List<ResourceDto> LossResources = [];
    public GarrisonData? GarrisonData;
}
