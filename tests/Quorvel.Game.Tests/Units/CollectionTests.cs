using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Decks;
using Quorvel.Spells;

namespace Quorvel.Tests.Units;

/// <summary>What a player has, pays for and takes along.</summary>
public sealed class CollectionTests : MainScene
{
    static T Find<T>(string id) where T : GameDesignDefinition => Resolve<IGameDefinitionDataProvider>().Get<T>(id);

    [Theory]
    [InlineData(1, 51, 5, 2, 1, 1)]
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
    [InlineData("archer sentry", "frost", 2, "archer sentry frost")]
    public void A_unit_takes_a_place_and_leaves_its_own_to_who_was_there(string before, string unit, int slot, string after)
    {
        var decks = Resolve<IDeckService>();
        decks.UpdateCompleteDeck(new DeckVO([.. before.Split(' ').Select(id => Find<UnitDefinition>("unit_" + id))]));

        decks.ChangeUnitInSlot(Find<UnitDefinition>("unit_" + unit), slot);

        Assert.Equal(after, string.Join(' ', Resolve<IDeckDataProvider>().GetDeck().GetOccupiedSlots().Select(u => u.DefinitionId["unit_".Length..])));
    }

    [Fact]
    public void Spells_change_places_and_only_the_players_own_casts_use_them_up()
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
