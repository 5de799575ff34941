using Quorvel.Data;
using Quorvel.Decks;
using Quorvel.Simulation;

namespace Quorvel.Tests.Battle;

/// <summary>Duels of the bot against a simulated beginner.</summary>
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
    public void Beginners_win_most_of_their_first_duels()
    {
        // One in twenty is lost nevertheless. Against a bot with full damage, it would be two in three.
        var won = Enumerable.Range(0, 10).Count(duel => PlayDuel(trophies: 40, seed: duel));
        Assert.InRange(won, 7, 10);
    }

    [Fact]
    public void Both_sides_win_some_of_the_later_duels()
    {
        // Three in four of these duels are lost, and too few of them say little about the bot's use of spells.
        const int Fewest = 5, Most = 15;
        var definitions = game.Get<IGameDefinitionDataProvider>();
        var units = deck.Select(definitions.Get<UnitDefinition>).ToList();
        units.ForEach(unit => game.Get<IUnitsService>().AddOrUpdateUnit(unit, level: 2));
        game.Get<IDeckService>().UpdateCompleteDeck(new DeckVO(units));

        var outcomes = new HashSet<bool>();
        for (var duel = 0; duel < Fewest || (duel < Most && outcomes.Count < 2); duel++)
            outcomes.Add(PlayDuel(trophies: 250, seed: duel));
        Assert.Equal(2, outcomes.Count);
        // The bot has spells by now, and casts some of them.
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
