namespace Quorvel.Data;

/// <summary>How far the castle's kitchen is built up, by trophies.</summary>
public sealed class KitchenStageDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    /// <summary>Where every player begins.</summary>
    public const string First = "KitchenStage0";

    public long UnlockTrophies { get; private set; }

    public void Update(long trophyUnlock) => UnlockTrophies = trophyUnlock;
}
