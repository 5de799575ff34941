using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Spells;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>Creates an opponent of about the player's own strength. It doesn't use the battle's seed, so every opponent is different.</summary>
public sealed class BotPlayerFactory(
    IGameDefinitionDataProvider gameDefinitionDataProvider,
    IUnitsDataProvider unitsDataProvider,
    ISpellDataProvider spellDataProvider,
    IconFactory iconFactory)
{
    const int DeckSize = 5;
    const int HighestCardLevel = 15;
    const long EndlessCasts = 999;

    /// <summary>Standard deviation of the opponent's values, relative to the player's.</summary>
    const float Spread = 0.07f;

    /// <summary>A beginner's deck.</summary>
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

        // Highest level first: it may be of any rarity, while low levels take what is left.
        for (var i = levels.Length - 1; i >= 0 && candidates.Count > 0; i--)
        {
            var unit = DrawUnit(candidates, levels[i]);
            deck.Add(new UnitCardData(unit.DefinitionId, Math.Clamp(levels[i], unit.GetMinimumCardLevel(), unit.GetMaximumCardLevel())));

            // At most one debuff and one support unit: the others have to deal damage.
            if (unit.UnitType is UnitType.Debuff or UnitType.Support)
                candidates.RemoveAll(other => other.UnitType == unit.UnitType);
            else
                candidates.Remove(unit);
        }

        return deck;
    }

    /// <summary>The sum over all cards of the deck.</summary>
    static int GetTotalCardLevel(long trophies)
    {
        float total = GlobalBotConfig.MinimumTotalCardLevel;
        if (GlobalBotConfig.BotTrophiesDivisor != 0)
            total += MathF.Pow(trophies, GlobalBotConfig.BotTrophiesExponent) / GlobalBotConfig.BotTrophiesDivisor;
        return (int)MathF.Round(total);
    }

    /// <summary>Draws the cards' levels, in ascending order.</summary>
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

    /// <summary>The higher the level, the rarer the unit may be.</summary>
    static UnitDefinition DrawUnit(List<UnitDefinition> candidates, int level)
    {
        var rarest = level switch
        {
            <= 2 => UnitRarity.Common,
            <= 4 => UnitRarity.Rare,
            <= 6 => UnitRarity.Epic,
            _ => UnitRarity.Legendary,
        };

        // A small collection may have no unit left that is common enough.
        List<UnitDefinition> pool;
        do
            pool = candidates.FindAll(unit => unit.Rarity <= rarest);
        while (pool.Count == 0 && rarest++ < UnitRarity.Legendary);
        return pool[Rnd.Range(0, pool.Count)];
    }

    /// <summary>The most advanced of the spells unlocked at that many trophies.</summary>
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
