using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Spells;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>Makes up an opponent of the player's own strength. Nothing here is part of the battle's luck: each one is somebody else.</summary>
public sealed class BotPlayerFactory(
    IGameDefinitionDataProvider gameDefinitionDataProvider,
    IUnitsDataProvider unitsDataProvider,
    ISpellDataProvider spellDataProvider,
    IconFactory iconFactory)
{
    const int DeckSize = 5;
    const int HighestCardLevel = 15;
    const long EndlessCasts = 999;

    /// <summary>The share by which two thirds of all opponents are at most better or worse.</summary>
    const float Spread = 0.07f;

    /// <summary>What somebody who has just begun would play.</summary>
    static readonly string[] startDeckBotUnits = ["unit_archer", "unit_coldMage", "unit_fireMage", "unit_poisoner", "unit_lightningMage"];

    public MatchPlayer CreateBotPlayer(MatchPlayer rival)
    {
        var trophies = (long)Draw(rival.LadderProgress);
        var name = BotNameGenerator.GenerateName();
        return new MatchPlayer(
            MatchPlayer.BotPlayerId,
            name,
            iconFactory.GetBotPortraitId(name),
            GetBotDeck(trophies),
            MatchContextUtils.CreateDummyHeroData(),
            rival.AvailablePowerUps,
            CreateBotSpellCollection(trophies),
            trophies,
            (Fix64)MathF.Max((float)Draw((float)rival.CriticalDamage), GlobalBattleConfig.MinBaseCriticalHitFactor),
            Math.Clamp((float)Draw(rival.WinRate), 0, 1));
    }

    internal List<UnitCardData> GetBotDeck(long botTrophies)
    {
        if (botTrophies < GlobalBotConfig.StartDeckMaxTrophies)
        {
            return [.. startDeckBotUnits
                .Take(unitsDataProvider.GetUnitsInInventory().Count)
                .Select(id => new UnitCardData(id, gameDefinitionDataProvider.Get<UnitDefinition>(id).GetMinimumCardLevel()))];
        }

        var candidates = unitsDataProvider.GetUnlockedUnits();
        var levels = DrawCardLevels(GetTotalCardLevel(botTrophies), Math.Min(DeckSize, candidates.Count));
        var deck = new List<UnitCardData>(levels.Length);

        // The strongest card first: it may be of any rarity, and the weak ones must make do with what is left.
        for (var i = levels.Length - 1; i >= 0 && candidates.Count > 0; i--)
        {
            var unit = DrawUnit(candidates, levels[i]);
            deck.Add(new UnitCardData(unit.DefinitionId, Math.Clamp(levels[i], unit.GetMinimumCardLevel(), unit.GetMaximumCardLevel())));

            // One who helps is enough: the others have to fight.
            if (unit.UnitType is UnitType.Debuff or UnitType.Support)
                candidates.RemoveAll(other => other.UnitType == unit.UnitType);
            else
                candidates.Remove(unit);
        }

        return deck;
    }

    /// <summary>Of all cards of the deck together.</summary>
    static int GetTotalCardLevel(long trophies)
    {
        float total = GlobalBotConfig.MinimumTotalCardLevel;
        if (GlobalBotConfig.BotTrophiesDivisor != 0)
            total += MathF.Pow(trophies, GlobalBotConfig.BotTrophiesExponent) / GlobalBotConfig.BotTrophiesDivisor;
        return (int)MathF.Round(total);
    }

    /// <summary>Ascending.</summary>
    internal static int[] DrawCardLevels(int total, int cards)
    {
        var divisor = GlobalBotConfig.BaseCardLevelDivisor;
        var baseLevel = divisor == 0 ? 0 : (int)MathF.Round((float)total / divisor);
        var levels = new int[cards];
        Array.Fill(levels, baseLevel);
        for (var bonus = total - (baseLevel * GlobalBotConfig.BonusCardLevelMultiplicator); bonus > 0 && cards > 0; bonus--)
        {
            var card = Rnd.Range(0, cards);
            if (levels[card] >= HighestCardLevel)
                card = cards - 1;
            while (card > 0 && levels[card] >= HighestCardLevel)
                card--;
            levels[card]++;
        }

        Array.Sort(levels);
        return levels;
    }

    /// <summary>The higher the card, the rarer the unit may be.</summary>
    static UnitDefinition DrawUnit(List<UnitDefinition> candidates, int level)
    {
        var rarest = level switch
        {
            <= 2 => UnitRarity.Common,
            <= 4 => UnitRarity.Rare,
            <= 6 => UnitRarity.Epic,
            _ => UnitRarity.Legendary,
        };

        // A young collection may have nobody left who is common enough.
        List<UnitDefinition> pool;
        do
            pool = candidates.FindAll(unit => unit.Rarity <= rarest);
        while (pool.Count == 0 && rarest++ < UnitRarity.Legendary);
        return pool[Rnd.Range(0, pool.Count)];
    }

    /// <summary>The most advanced spells of that many trophies.</summary>
    List<BattleSpellData> CreateBotSpellCollection(long botTrophies) =>
    [
        .. gameDefinitionDataProvider.GetAll<SpellDefinition>()
            .Where(spell => spell.UnlockTrophies <= botTrophies && spell.DefinitionId != "spell_secondChance")
            .Order(new SpellDefinitionSortingHelper())
            .TakeLast(spellDataProvider.MaxSpellSlots)
            .Select(spell => new BattleSpellData(spell, EndlessCasts)),
    ];

    static double Draw(float own) => new Random(Rnd.Range(0, int.MaxValue)).GetGaussian(own, own * Spread);
}
