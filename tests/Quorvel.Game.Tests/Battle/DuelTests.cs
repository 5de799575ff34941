using Quorvel.Data;
using Quorvel.Decks;
using Quorvel.Engine;

namespace Quorvel.Tests.Battle;

public sealed class DuelTests
{
    static readonly string[] deck = ["unit_archer", "unit_coldMage", "unit_fireMage", "unit_poisoner", "unit_lightningMage"];

    /// <summary>Somebody who begins wins. The better he gets, the better his opponents.</summary>
    [Theory]
    [InlineData(0, 1, 3, 4)]
    [InlineData(400, 2, 1, 3)]
    public void The_bot_is_as_strong_as_the_player(long trophies, int cardLevel, int fewestVictories, int mostVictories)
    {
        const int Duels = 4;
        using var game = new BattleGame();
        Rnd.Seed(1);
        game.BeginBattle();
        game.GoToMainMenu();

        var definitions = game.Get<IGameDefinitionDataProvider>();
        var units = deck.Select(definitions.Get<UnitDefinition>).ToList();
        units.ForEach(unit => game.Get<IUnitsService>().AddOrUpdateUnit(unit, cardLevel));
        game.Get<IDeckService>().UpdateCompleteDeck(new DeckVO(units));

        var victories = 0;
        for (var duel = 0; duel < Duels; duel++)
        {
            game.Get<IResourceService>().ModifyResource("trophies", trophies - game.GetAmount("trophies"));
            game.EnterBattle(game.Load("PvPMatchConfig"));
            if (game.PlayBattle(SimplePlayer.Beginner(seed: duel)))
                victories++;
            game.GoToMainMenu();
        }

        Assert.InRange(victories, fewestVictories, mostVictories);
    }
}
