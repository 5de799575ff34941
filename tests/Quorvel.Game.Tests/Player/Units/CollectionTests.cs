using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Decks;
using Quorvel.Localization;
using Quorvel.Simulation;
using Quorvel.Spells;

namespace Quorvel.Tests.Units;

/// <summary>Tests units, upgrades, decks and spells.</summary>
public sealed class CollectionTests : MainScene
{
    static T Find<T>(string id) where T : GameDesignDefinition => Resolve<IGameDefinitionDataProvider>().Get<T>(id);

    [Theory]
    [InlineData(1, 51, 5, 2, 1, 1)]
    [InlineData(1, 50, 4, 2, 0, 0)]
    [InlineData(1, 49, 5, 1, 49, 5)]
    [InlineData(1, 51, 3, 1, 51, 3)]
    [InlineData(15, 99_999, 9999, 15, 99_999, 9999)]
    public void An_upgrade_is_paid_in_full_or_not_made(int level, long gold, long cards, int newLevel, long goldLeft, long cardsLeft)
    {
        var archer = Find<UnitDefinition>("unit_archer");
        var resources = Resolve<IResourceService>();
        Resolve<IUnitsService>().AddOrUpdateUnit(archer, level);
        resources.ModifyResource("gold", gold);
        resources.ModifyResource("unit_archer", cards);

        Assert.Equal(newLevel, Resolve<IUnitsService>().UpgradeUnit(archer)!.Level);

        var left = Resolve<IResourcesDataProvider>();
        Assert.Equal((goldLeft, cardsLeft), (left.GetResourceAmount("gold"), left.GetResourceAmount("unit_archer")));
    }

    [Theory]
    [InlineData("archer sentry hunter frost chemist", "frost", 0, "frost sentry hunter archer chemist")]
    [InlineData("archer sentry hunter frost chemist", "priestess", 2, "archer sentry priestess frost chemist")]
    [InlineData("archer sentry", "sentry", 1, "archer sentry")]
    [InlineData("archer sentry", "archer", 1, "sentry archer")]
    [InlineData("archer sentry", "frost", 2, "archer sentry frost")]
    public void A_unit_swaps_places_with_the_one_in_the_chosen_slot(string before, string unit, int slot, string after)
    {
        var decks = Resolve<IDeckService>();
        decks.UpdateCompleteDeck(new DeckVO([.. before.Split(' ').Select(id => Find<UnitDefinition>("unit_" + id))]));

        decks.ChangeUnitInSlot(Find<UnitDefinition>("unit_" + unit), slot);

        Assert.Equal(after, string.Join(' ', Resolve<IDeckDataProvider>().GetDeck().GetOccupiedSlots().Select(u => u.DefinitionId["unit_".Length..])));
    }

    [Fact]
    public void Each_unit_level_increases_the_critical_damage()
    {
        var units = Resolve<IUnitsDataProvider>();
        Assert.Equal(GlobalBattleConfig.MinBaseCriticalHitFactor, (float)units.GetCriticalDamageAmount(), 4);

        var step = units.GetCriticalDamageFactorIncreaseStep(UnitRarity.Common, unitLevel: 1)!.Value;
        Assert.InRange(step, 0.001f, 0.1f);
        Resolve<IUnitsService>().AddOrUpdateUnit(Find<UnitDefinition>("unit_archer"), level: 2);
        Resolve<IUnitsService>().AddOrUpdateUnit(Find<UnitDefinition>("unit_sentry"), level: 2);
        Assert.Equal(GlobalBattleConfig.MinBaseCriticalHitFactor + (2 * step), (float)units.GetCriticalDamageAmount(), 4);
    }

    [Fact]
    public void Upgrades_cost_and_bring_exactly_what_the_screens_show()
    {
        var units = Resolve<IUnitsDataProvider>();
        foreach (var unit in Resolve<IGameDefinitionDataProvider>().GetAll<UnitDefinition>().DistinctBy(unit => unit.Rarity))
        {
            for (int level = 1; level < unit.GetMaximumCardLevel(); level++)
            {
                long price = units.GetRequiredGoldAmountForNextLevel(unit.Rarity, level);
                Assert.True(price < 1000 || price % 100 == 0, $"{price} gold is shown as {NumberLocalization.ToSimpleValue(price)}.");

                Resolve<IUnitsService>().AddOrUpdateUnit(unit, level);
                var before = units.GetCriticalDamageAmount();
                string promised = NumberLocalization.ToAddedPercentage(units.GetCriticalDamageFactorIncreaseStep(unit.Rarity, level) ?? 0);
                Resolve<IUnitsService>().AddOrUpdateUnit(unit, level + 1);
                Assert.Equal(promised, NumberLocalization.ToAddedPercentage((double)(decimal)(units.GetCriticalDamageAmount() - before)));
            }
        }
    }

    [Fact]
    public void Critical_damage_at_a_whole_percentage_is_not_rounded_up()
    {
        Resolve<IUnitsService>().AddOrUpdateUnit(Find<UnitDefinition>("unit_archer"), level: 2);
        Resolve<IUnitsService>().AddOrUpdateUnit(Find<UnitDefinition>("unit_vampire"), level: 13);
        Assert.Equal(2.11f, (float)Resolve<IUnitsDataProvider>().GetCriticalDamageAmount(), 4);
    }

    [Fact]
    public void Spells_swap_slots_and_only_the_players_own_casts_use_them_up()
    {
        var spells = Resolve<ISpellService>();
        var loadout = Resolve<ISpellDataProvider>();
        SpellDefinition broth = Find<SpellDefinition>("spell_petrify"), guest = Find<SpellDefinition>("spell_miniBoss");
        spells.UpdateEquippedSpells([broth, guest]);

        spells.EquipSpell(0, guest);
        spells.EquipSpell(2, broth);
        Assert.Equal([guest, null, broth], Enumerable.Range(0, loadout.MaxSpellSlots).Select(loadout.GetEquippedSpell));

        spells.ChangeAmount(broth, 5);
        var hub = Resolve<IMessageHubService>();
        hub.Publish(new BattleMessages.SpellCastMessage(new PlayerId("rival"), broth, 1));
        hub.Publish(new BattleMessages.SpellCastMessage(Resolve<IPlayerProvider>().GetOwnPlayerId(), broth, 2));
        Assert.Equal(3, loadout.GetAvailableAmount(broth));
    }
}
