using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Tests.Battle;

public sealed class BotTests
{
    [Fact]
    public void The_bot_does_the_best_of_what_comes_to_its_mind_at_once_and_needs_a_moment_for_it()
    {
        using var game = new BattleGame();
        game.BeginBattle();
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvPMatchConfig"));

        // Its own ideas begin with the first monsters; until then there is room for ours.
        game.Host.Frame(0.1f);
        var done = new List<string>();
        game.Get<ResourceGuard>().BlockResource(BotResources.Mana, 90);
        Propose("weak", 50);
        Propose("as good, but later", 50);
        Propose("weaker", 40);
        Propose("costs what somebody saves for", 80, BotResources.Mana);
        game.Host.Frame(0.1f);
        Propose("too late", 100);

        // The boss is still being chosen, and nobody may act.
        game.Host.Step(2);
        Assert.Empty(done);
        game.RunUntilPlayPhase();
        game.Host.Frame(0.1f);
        Assert.Equal(["as good, but later"], done);

        Propose("the next one", 50);
        game.Host.Step(0.4f);
        Assert.Single(done);
        game.Host.Step(GlobalBotConfig.BotRandomDelayUpperBoundary);
        Assert.Equal("the next one", done[^1]);

        void Propose(string what, int priority, BotResources needs = BotResources.None) => game.Get<IMessageHubService>().Publish(
            new BattleMessages.AddBotActionMessage(MatchPlayer.BotPlayerId, new Idea(what, priority, done) { NeededResourceId = needs }));
    }

    [Fact]
    public void The_bot_does_not_stand_there_with_mana_in_its_hands()
    {
        // Against a beginner it takes 8 seconds for a unit, and some for its finger.
        const float Longest = 20;
        using var game = new BattleGame();
        game.BeginBattle();
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvPMatchConfig"));
        var player = SimplePlayer.Beginner(seed: 0);
        var bought = 0;
        for (float idle = 0; game.Result is null; idle += 0.1f)
        {
            var bot = game.Frame.State.GetPlayerEntity(MatchPlayer.BotPlayerId)!;
            if (!CouldBuy(game, bot) || bot.SpawnedUnitsCount != bought)
                idle = 0;
            Assert.True(idle < Longest, $"It waits in {game.Frame.State.GetCurrentWavePhase()} with {bot.GetMana()} mana.");
            bought = bot.SpawnedUnitsCount;
            player.Play(game);
            game.Host.Frame(0.1f);
        }

        static bool CouldBuy(BattleGame game, IReadOnlyPlayerEntity bot)
        {
            var battle = game.Get<IBattleSimulationDataProvider>();
            return game.Frame.State.IsPlayPhase()
                && battle.HasFreeUnitPosition(game.Frame.State, bot.OwnerId)
                && bot.GetMana() >= battle.GetUnitSpawnManaCost(bot.SpawnedUnitsCount)
                && game.Get<ResourceGuard>().CanResourceBeClaimed(BotResources.Mana, priority: 0);
        }
    }

    sealed class Idea(string what, int priority, List<string> done) : BotAction(priority)
    {
        public override void Execute(IReadOnlySimulationFrame currentFrame) => done.Add(what);
    }

    [Fact]
    public void An_opponent_brings_what_a_player_of_that_strength_would()
    {
        using var game = new BattleGame();
        game.BeginBattle();
        game.GoToMainMenu();
        game.Get<IResourceService>().ModifyResource("trophies", 3000);
        var definitions = game.Get<IGameDefinitionDataProvider>();
        var factory = game.Get<BotPlayerFactory>();
        Rnd.Seed(1);

        // A beginner meets the first units, as many as he has himself.
        var owned = game.Get<IUnitsDataProvider>().GetUnitsInInventory().Count;
        string[] first = ["unit_archer", "unit_coldMage", "unit_fireMage", "unit_poisoner", "unit_lightningMage"];
        Assert.Equal(first[..owned].Select(id => new UnitCardData(id, 1)), factory.GetBotDeck(20));

        for (var i = 0; i < 200; i++)
        {
            var deck = factory.GetBotDeck(i * 20 + 60);
            Assert.Equal(5, deck.DistinctBy(card => card.DefinitionId).Count());
            Assert.Equal(deck.OrderByDescending(card => card.CardLevel), deck);
            var helpers = deck.Select(card => definitions.Get<UnitDefinition>(card.DefinitionId).UnitType).ToList();
            Assert.True(helpers.Count(type => type == UnitType.Support) < 2 && helpers.Count(type => type == UnitType.Debuff) < 2);
        }

        Assert.True(factory.GetBotDeck(3000).Sum(card => card.CardLevel) > factory.GetBotDeck(500).Sum(card => card.CardLevel));
    }

    [Theory]
    [InlineData("No deck defined for bot")]
    [InlineData("No deck defined for trophy amount 0", "500: a b c d e")]
    [InlineData("Deck for trophy amount 500 doesn't have 5 units", "500: a b c d", "0: a b c d e")]
    [InlineData("Units need to be unique in a deck. Detected duplicate unit a at trophies 0", "0: a b c d a")]
    [InlineData("No unit-name defined for trophy amount 0 at index 4", "0: a b c d ")]
    public void Faulty_decks_say_what_is_wrong(string fault, params string[] decks)
    {
        var data = new BotDeckData
        {
            TrophyDecks = [.. decks.Select(deck => deck.Split(": ")).Select(parts => new TrophyDeckData
            {
                MinTrophies = long.Parse(parts[0], System.Globalization.CultureInfo.InvariantCulture),
                Units = [.. parts[1].Split(' ').Select(name => new UnitDeckData { UnitName = name })],
            })],
        };
        Assert.Equal(fault, Assert.Throws<InvalidDataException>(data.Init).Message);
    }
}
