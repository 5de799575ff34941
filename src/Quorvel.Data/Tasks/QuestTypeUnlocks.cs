namespace Quorvel.Data.Tasks;

/// <summary>The trophies that unlock each type of quest.</summary>
public static class QuestTypeUnlocks
{
    public static long GetRequiredTrophies(this IGameDefinitionDataProvider definitions, QuestsTabType type) => definitions.GetRequiredTrophies(type switch
    {
        QuestsTabType.Career => "career",
        QuestsTabType.Daily => "daily",
        _ => "seasonal",
    });

    public static long GetRequiredTrophies(this IGameDefinitionDataProvider definitions, PoolType pool) => definitions.GetRequiredTrophies(pool switch
    {
        PoolType.Daily => "daily",
        PoolType.Seasonal => "seasonal",
        _ => "hiddenlifetimetasks",
    });

    static long GetRequiredTrophies(this IGameDefinitionDataProvider definitions, string type) =>
        (long)definitions.Get<GlobalConstantsDefinition>("questTypeUnlocks").GetValue(type);
}
