namespace Quorvel.Simulation.Tests;

public class EveryTickTests
{
    /// <summary>With a hundred monsters, full boards, frenzy mode and objectives that are not completed.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Ticks_do_not_allocate_when_no_entity_is_added_or_removed(bool againstBot)
    {
        var definitions = new GameDefinitionModel();
        definitions.GetOrCreate<BattleExperienceLevelsDefinition>("battle_experience_levels").Update([new(0), new(10)]);
        using var battle = new PlayedBattle(new TestBattle(
            againstBot,
            waves: [Design.Wave([new ToggleFrenzyMode(0, true)], frenzyKills: 5)],
            powerUps: [definitions.PowerUp("a", levels: 1)],
            objectives: [new KillMonstersObjective(), new SurviveSecondsObjective { RequiredAmount = 1000 }, new SpawnUnitObjective()],
            definitions: definitions));
        battle.Battle.AddGraph("monster_regular", Design.Mortal, isPassive: true);
        battle.PlayUntil(WavePhaseType.NormalMonster);
        foreach (var player in battle.Battle.Context.Players)
        {
            for (var slot = 0; slot < 15; slot++)
                battle.Battle.AddUnit(player.Id, "archer", slot);
            for (var i = 0; i < 50; i++)
                battle.Battle.AddMonster(player.Id, speed: 0.0001f);
        }

        battle.MeasureMemory(100);
        Assert.Equal(0, battle.MeasureMemory(300));
    }
}
