using Quorvel.Core;

namespace Quorvel.Data;

public enum SpellRarity
{
    Common = 0,
    Rare = 1,
    Epic = 2,
}

/// <summary>A spell: brewed in the castle, cast in battle.</summary>
public sealed class SpellDefinition(string definitionId) : GameDesignDefinitionWithVariables(definitionId)
{
    public SpellRarity SpellRarity { get; private set; }

    /// <summary>Seconds until it can be cast again.</summary>
    public int Cooldown { get; private set; }

    /// <summary>The first wave in which it can be cast. If negative, it always can.</summary>
    public int UnlockWave { get; private set; }

    public bool IsBossPhaseOnly { get; private set; }
    public int UnlockTrophies { get; private set; }
    public int InitialStock { get; private set; }

    /// <summary>The requirements for brewing it. Null until the spell's own record has been loaded.</summary>
    public RecipeComponent? Recipe { get; private set; }

    public void Update(
        SpellRarity spellRarity,
        int cooldown,
        int unlockWave,
        bool isBossPhaseOnly,
        int unlockTrophies,
        int initialStock,
        Dictionary<string, Fix64> updatedVariables,
        RecipeComponent recipe)
    {
        SpellRarity = spellRarity;
        Cooldown = cooldown;
        UnlockWave = unlockWave;
        IsBossPhaseOnly = isBossPhaseOnly;
        UnlockTrophies = unlockTrophies;
        InitialStock = initialStock;
        Recipe = recipe;
        SetVariables(updatedVariables);
    }
}

public sealed class RecipeComponent(TimeSpan duration, IReadOnlyList<ResourceVO> costs)
{
    public TimeSpan Duration { get; } = duration;
    public IReadOnlyList<ResourceVO> Costs { get; } = costs;
}
