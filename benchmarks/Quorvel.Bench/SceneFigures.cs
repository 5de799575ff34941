using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Decks;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Start;

namespace Quorvel.Bench;

/// <summary>The fullest possible duel in a real window: fifteen heroes on each board fire at sixty monsters that survive it, while the waves continue.</summary>
sealed class SceneFigures
{
    const int MonstersPerPlayer = 30;
    const int HighestRank = 5;

    /// <summary>Keeps monsters from dying or arriving during the measurement.</summary>
    const int Health = 2_000_000_000;
    const float PathPerTick = 1e-5f;

    /// <summary>Monsters that die before the measurement, so that the pools are as full as in a real battle.</summary>
    const int VictimsPerPlayer = 25;

    /// <summary>Frames in which pools fill and every picture is drawn for the first time.</summary>
    const int WarmUp = 300;
    const int Frames = 300;

    static readonly string[] deck = ["unit_archer", "unit_coldMage", "unit_fireMage", "unit_poisoner", "unit_lightningMage"];

    readonly GameInWindow game = new("--battle", "PvP");

    public static void Measure()
    {
        var scene = new SceneFigures();
        using var game = scene.game;
        scene.TakeDeck();
        scene.BeginBattle();
        game.Play(WarmUp);
        game.Measure("battle", Frames);
        Console.WriteLine($"battle.frame.calls: {Diagnostics.Show("DrawCalls")}");
    }

    /// <summary>Before the duel is created, as a new player has too few heroes to show the cost of effects.</summary>
    void TakeDeck()
    {
        game.PlayUntil(() => Scenes.Find("MainScene")?.Container?.Resolve<OfflineModeService>().HasLoadingFinished() == true);
        var services = Scenes.Find("MainScene")!.Container!;
        var units = deck.Select(services.Resolve<IGameDefinitionDataProvider>().Get<UnitDefinition>).ToList();
        units.ForEach(unit => services.Resolve<IUnitsService>().AddOrUpdateUnit(unit, level: 1));
        services.Resolve<IDeckService>().UpdateCompleteDeck(new DeckVO(units));
    }

    void BeginBattle()
    {
        game.PlayUntil(() => Scenes.Active.Name == "BattleContextScene");
        var battle = Scenes.Active.Container!;
        var controller = battle.Resolve<SimulationController>();
        game.PlayUntil(() => controller.MatchInitialized && controller.IsAllowedToUpdate && controller.CurrentFrame.State.IsPlayPhase());
        CheatStates.UnlimitedHearts = CheatStates.BotDisabled = true;
        Fill((SimulationFrame)controller.CurrentFrame, battle);
    }

    static void Fill(SimulationFrame frame, Container battle)
    {
        var data = battle.Resolve<IBattleSimulationDataProvider>();
        var balancing = battle.Resolve<IBalancingDataProvider>();
        var positions = battle.Resolve<IPositionProvider>();
        var definitions = battle.Resolve<IGameDefinitionDataProvider>();
        MonsterDefinition regular = definitions.Get<MonsterDefinition>("monster_regular"), maggot = definitions.Get<MonsterDefinition>("monster_maggotRegular");
        var cards = data.GetMatchContext().OwnPlayer.Deck;
        foreach (var player in data.GetMatchContext().Players)
        {
            var slot = 0;
            foreach (var position in data.GetFreeUnitPositions(frame.State, player.Id).ToList())
            {
                var card = cards[slot % cards.Count];
                frame.State.AddEntity(EntityFactory.CreateUnitEntity(
                    balancing, data, positions, frame.State, player.Id, frame.Tick, card.DefinitionId,
                    cardLevel: card.CardLevel, mergeRank: 1 + (slot++ % HighestRank), manaPowerUp: 1, position, recordCreation: true, changeContext: null));
            }

            for (var i = 0; i < MonstersPerPlayer; i++)
                AddMonster(player.Id, regular, i / (float)MonstersPerPlayer, Health, PathPerTick);
            for (var i = 0; i < VictimsPerPlayer; i++)
            {
                AddMonster(player.Id, regular, 0.97f, health: 1, speed: 1e-3f);
                AddMonster(player.Id, maggot, 0.97f, health: 1, speed: 1e-3f);
            }
        }

        void AddMonster(PlayerId owner, MonsterDefinition kind, float position, int health, float speed) => frame.State.AddEntity(EntityFactory.CreateMonsterEntity(
            data, balancing, frame.State.CreateEntityId(owner), frame.Tick, kind,
            position: (Fix64)position, baseHealth: health, baseSpeed: (Fix64)speed, respawnOnEnemy: false, pathId: 0, originalWave: 1,
            manaOnDeath: true, useHitPointFactor: false));
    }
}
