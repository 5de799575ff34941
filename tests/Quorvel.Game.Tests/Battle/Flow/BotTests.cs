using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Tests.Battle;

public sealed class BotTests
{
    [Fact]
    public void The_bot_executes_the_best_proposal_of_a_tick_after_a_delay()
    {
        using var game = new BattleGame();
        game.BeginBattle();
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvPMatchConfig"));

        // The bot's own proposals start with the first monsters, so until then there are only those of this test.
        game.Host.Frame(0.1f);
        var done = new List<string>();
        game.Get<ResourceGuard>().BlockResource(BotResources.Mana, 90);
        Propose("weak", 50);
        Propose("as good, but later", 50);
        Propose("weaker", 40);
        Propose("costs what somebody saves for", 80, BotResources.Mana);
        game.Host.Frame(0.1f);
        Propose("too late", 100);

        // The boss is still being selected, so no actions are allowed.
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
    public void The_bot_does_not_hoard_its_mana()
    {
        // Against a beginner, it waits 8 seconds before each unit, plus its reaction time.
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
            Assert.True(idle < Longest, $"The bot did nothing in {game.Frame.State.GetCurrentWavePhase()} with {bot.GetMana()} mana.");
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

    [Fact]
    public void The_bot_keeps_buying_if_the_debug_panel_gave_it_the_first_units()
    {
        using var game = new BattleGame();
        game.BeginBattle();
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.RunUntilPlayPhase();
        for (var i = 0; i < GlobalBotConfig.BotInitialUnitSpawnAmount; i++)
            game.Get<SimulationController>().RecordAction(new SpawnSpecificUnitCheatAction(MatchPlayer.BotPlayerId, game.Frame.Tick, unitIndex: 0, noCost: true));

        game.Host.RunUntil(() => CountBought() > 0, maxSeconds: 20);
        // As after merging, the bot has fewer units than it was given.
        ((SimulationState)game.Frame.State).RemoveAllEntities(EntityType.Unit);
        game.Host.RunUntil(() => CountBought() > 2, maxSeconds: 20);

        int CountBought() => game.Frame.State.GetPlayerEntity(MatchPlayer.BotPlayerId)!.SpawnedUnitsCount;
    }

    sealed class Idea(string what, int priority, List<string> done) : BotAction(priority)
    {
        public override void Execute(IReadOnlySimulationFrame currentFrame) => done.Add(what);
    }

    [Fact]
    public void The_bots_deck_matches_its_trophies()
    {
        using var game = new BattleGame();
        game.BeginBattle();
        game.GoToMainMenu();
        game.Get<IResourceService>().ModifyResource("trophies", 3000);
        var definitions = game.Get<IGameDefinitionDataProvider>();
        var factory = game.Get<BotPlayerFactory>();
        Rnd.Seed(1);

        // For beginners, the opponent has the first units, as many as the player.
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
    public void Invalid_decks_name_the_error(string fault, params string[] decks)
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
