namespace Quorvel.Data;

/// <summary>A stage of the arena ladder, with the rewards of its battles and the production of its castle.</summary>
public sealed class ArenaDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    public string Name { get; private set; } = "";

    /// <summary>The arena's number, which is shown in titles.</summary>
    public int Level { get; private set; }

    /// <summary>The rewards for a battle won against another player.</summary>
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
