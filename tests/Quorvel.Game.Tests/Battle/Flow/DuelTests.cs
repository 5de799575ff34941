using Quorvel.Data;
using Quorvel.Decks;
using Quorvel.Simulation;

namespace Quorvel.Tests.Battle;

/// <summary>The bot against somebody who taps like a beginner.</summary>
public sealed class DuelTests : IDisposable
{
    static readonly string[] deck = ["unit_archer", "unit_coldMage", "unit_fireMage", "unit_poisoner", "unit_lightningMage"];

    readonly BattleGame game = new();
    readonly List<int> spells = [];

    public DuelTests()
    {
        game.BeginBattle();
        game.GoToMainMenu();
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Who_begins_wins_his_first_duels()
    {
        // One in twenty is lost all the same; against a rival who hits with all his strength it would be two in three.
        var won = Enumerable.Range(0, 10).Count(duel => PlayDuel(trophies: 40, seed: duel));
        Assert.InRange(won, 7, 10);
    }

    [Fact]
    public void Later_both_sides_win_some()
    {
        // Three in four of these duels are lost, and few of them say little of the rival's spells.
        const int Fewest = 5, Most = 15;
        var definitions = game.Get<IGameDefinitionDataProvider>();
        var units = deck.Select(definitions.Get<UnitDefinition>).ToList();
        units.ForEach(unit => game.Get<IUnitsService>().AddOrUpdateUnit(unit, level: 2));
        game.Get<IDeckService>().UpdateCompleteDeck(new DeckVO(units));

        var outcomes = new HashSet<bool>();
        for (var duel = 0; duel < Fewest || (duel < Most && outcomes.Count < 2); duel++)
            outcomes.Add(PlayDuel(trophies: 250, seed: duel));
        Assert.Equal(2, outcomes.Count);
        // The rival has spells by now, and casts one now and then.
        Assert.InRange(spells.Average(), 0.2, 3);
    }

    bool PlayDuel(long trophies, int seed)
    {
        game.Get<IResourceService>().ModifyResource("trophies", trophies - game.GetAmount("trophies"));
        game.EnterBattle(game.Load("PvPMatchConfig"), opponent: seed);
        var isWon = game.PlayBattle(SimplePlayer.Beginner(seed));
        var bot = game.Frame.State.BattleStats.GetStatsForPlayer(MatchPlayer.BotPlayerId);
        spells.Add(game.Get<IGameDefinitionDataProvider>().GetAll<SpellDefinition>().Sum(spell => bot.GetUsedSpellAmount(spell.DefinitionId)));
        game.GoToMainMenu();
        return isWon;
    }
}
