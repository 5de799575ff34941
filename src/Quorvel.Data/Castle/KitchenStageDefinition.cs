namespace Quorvel.Data;

/// <summary>How far the castle's kitchen is built up, by trophies.</summary>
public sealed class KitchenStageDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    public long UnlockTrophies { get; private set; }

    public void Update(long trophyUnlock) => UnlockTrophies = trophyUnlock;
}
