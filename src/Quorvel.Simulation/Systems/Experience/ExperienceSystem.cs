using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Gives players experience for removed monsters after a short delay, and raises their levels.</summary>
sealed class ExperienceSystem : System
{
    static readonly uint ExperienceGainDelay = TickUtils.SecondsToTicks(0.8f);

    readonly IReadOnlyList<BattleExperienceLevelDefinition> levels;
    readonly Dictionary<string, uint> monsterExperience = [];

    public ExperienceSystem(BattleProviders providers) : base(providers)
    {
        levels = balancingDataProvider.Get<BattleExperienceLevelsDefinition>(BattleExperienceLevelsDefinition.Id).Levels;
        foreach (var monster in balancingDataProvider.GetAll<MonsterDefinition>())
            monsterExperience[monster.DefinitionId] = (uint)monster.Experience;
    }

    public override void Tick(SimulationFrame frame)
    {
        var experienceState = frame.State.GetSystemState<ExperienceSystemState>();
        foreach (var entity in frame.State.ToBeDestroyed)
        {
            if (entity is MonsterEntity monster && monsterExperience.TryGetValue(monster.DefinitionId, out var amount) && amount > 0)
            {
                experienceState
                    .GetPlayerSystemState(monster.OwnerId)
                    .QueueExperienceGain(frame.Tick + ExperienceGainDelay, amount, monster.PathId, monster.Position);
            }
        }

        foreach (var player in frame.State.Players)
        {
            var playerState = experienceState.GetPlayerSystemState(player.OwnerId);
            if (CollectExperience(frame, playerState))
                RaiseLevel(playerState);
        }
    }

    static bool CollectExperience(SimulationFrame frame, ExperienceSystemState.PlayerState playerState)
    {
        var hasGained = false;
        while (playerState.TryDequeExperienceGain(frame.Tick, out var gain))
        {
            playerState.TotalExperience += gain.ExperienceAmount;
            hasGained = true;
        }

        return hasGained;
    }

    void RaiseLevel(ExperienceSystemState.PlayerState playerState)
    {
        var next = (int)playerState.CurrentLevel + 1;
        while (next < levels.Count && playerState.TotalExperience >= levels[next].AbsoluteExperience)
            playerState.CurrentLevel = (uint)next++;
    }
}
