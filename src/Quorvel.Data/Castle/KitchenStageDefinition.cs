namespace Quorvel.Data;

/// <summary>A stage of the castle's kitchen, unlocked by trophies.</summary>
public sealed class KitchenStageDefinition(string definitionId) : GameDesignDefinition(definitionId)
{
    /// <summary>The stage at which every player starts.</summary>
    public const string First = "KitchenStage0";

    public long UnlockTrophies { get; private set; }

    public void Update(long trophyUnlock) => UnlockTrophies = trophyUnlock;
}
