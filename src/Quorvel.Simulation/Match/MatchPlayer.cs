using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>A participant of a battle, with deck, hero, power-ups and spells.</summary>
public sealed class MatchPlayer(
    PlayerId id,
    string displayName,
    int portraitId,
    IReadOnlyList<UnitCardData> deck,
    HeroData hero,
    IReadOnlyList<PowerUpDefinition> availablePowerUps,
    IReadOnlyList<BattleSpellData> initialSpellData,
    long ladderProgress,
    Fix64 criticalDamage,
    float winRate)
{
    public const string BOT_ID = "Bot";

    /// <summary>The opponent controlled by this device.</summary>
    public static readonly PlayerId BotPlayerId = new(BOT_ID);

    public PlayerId Id { get; } = id;
    public string DisplayName { get; } = displayName;
    public int PortraitId { get; } = portraitId;
    public IReadOnlyList<UnitCardData> Deck { get; } = deck;
    public HeroData Hero { get; } = hero;
    public IReadOnlyList<PowerUpDefinition> AvailablePowerUps { get; } = availablePowerUps;
    public IReadOnlyList<BattleSpellData> InitialSpellData { get; } = initialSpellData;

    /// <summary>The progress on the arena ladder when the battle was created. It influences the battle's random numbers.</summary>
    public long LadderProgress { get; } = ladderProgress;

    /// <summary>The damage multiplier of critical hits by this player's units.</summary>
    public Fix64 CriticalDamage { get; } = criticalDamage;

    public float WinRate { get; } = winRate;

    public bool IsBot => Id == BotPlayerId;

    /// <summary>−1 if the unit is not in the deck.</summary>
    public int GetCardLevel(string unitDefinitionId)
    {
        foreach (var card in Deck)
        {
            if (card.DefinitionId == unitDefinitionId)
                return card.CardLevel;
        }

        return -1;
    }

    public bool HasUnitInDeck(string unitDefinitionId)
    {
        foreach (var card in Deck)
        {
            if (card.DefinitionId == unitDefinitionId)
                return true;
        }

        return false;
    }
}

/// <param name="MoraleRate">Per tick.</param>
public sealed record HeroData(string DefinitionId, Fix64 InitialMorale, Fix64 MaxMorale, Fix64 MoraleRate, int Level)
{
    /// <summary>The only hero so far, used by every player.</summary>
    public static readonly HeroData Trainer = new("hero_trainer", Fix64.Zero, MaxMorale: 36, MoraleRate: (Fix64)0.03f, Level: 1);
}

public sealed record UnitCardData(string DefinitionId, int CardLevel);

/// <param name="Amount">The initial number of casts.</param>
public readonly record struct BattleSpellData(SpellDefinition SpellDefinition, long Amount)
{
    public string SpellDefinitionId => SpellDefinition.DefinitionId;
}
