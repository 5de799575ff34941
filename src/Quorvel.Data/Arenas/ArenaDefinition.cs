namespace Quorvel.Data;

/// <summary>A stage of the arena ladder: what its battles give and what its castle produces.</summary>
public sealed class ArenaDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    public string Name { get; private set; } = "";

    /// <summary>The arena's number; titles show it.</summary>
    public int Level { get; private set; }

    /// <summary>What a battle won against another player gives here.</summary>
    public List<ResourceVO> WinResources { get; private set; } = [];

    public List<ResourceVO> LossResources { get; private set; } = [];
    public GarrisonData GarrisonData { get; private set; } = new(new GarrisonProductionVO(TimeSpan.Zero), []);

    public void Update(string name, int level, List<ResourceVO> winResources, List<ResourceVO> lossResources, GarrisonData garrisonData)
    {
        Name = name;
        Level = level;
        WinResources = winResources;
        LossResources = lossResources;
        GarrisonData = garrisonData;
    }
}
