using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>One who takes part in a battle, and what he brings.</summary>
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

    /// <summary>The opponent that is made on the device.</summary>
    public static readonly PlayerId BotPlayerId = new(BOT_ID);

    public PlayerId Id { get; } = id;
    public string DisplayName { get; } = displayName;
    public int PortraitId { get; } = portraitId;
    public IReadOnlyList<UnitCardData> Deck { get; } = deck;
    public HeroData Hero { get; } = hero;
    public IReadOnlyList<PowerUpDefinition> AvailablePowerUps { get; } = availablePowerUps;
    public IReadOnlyList<BattleSpellData> InitialSpellData { get; } = initialSpellData;

    /// <summary>On the arena ladder, when the battle was built. It is part of the battle's luck.</summary>
    public long LadderProgress { get; } = ladderProgress;

    /// <summary>What a critical hit of this player's units multiplies their damage with.</summary>
    public Fix64 CriticalDamage { get; } = criticalDamage;

    public float WinRate { get; } = winRate;

    public bool IsBot => Id == BotPlayerId;

    /// <summary>−1 when the deck has no such unit.</summary>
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
    /// <summary>The only hero so far: every player has him.</summary>
    public static readonly HeroData Trainer = new("hero_trainer", Fix64.Zero, MaxMorale: 36, MoraleRate: (Fix64)0.03f, Level: 1);
}

public sealed record UnitCardData(string DefinitionId, int CardLevel);

/// <param name="Amount">The casts that the player starts with.</param>
public readonly record struct BattleSpellData(SpellDefinition SpellDefinition, long Amount)
{
    public string SpellDefinitionId => SpellDefinition.DefinitionId;
}
