using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

/// <summary>Experience that flies from where a monster fell to its player.</summary>
public readonly record struct ExperienceGain(uint Tick, uint ExperienceAmount, byte PathId, Fix64 PathPosition);

public sealed class ExperienceSystemState : SystemState
{
    readonly Dictionary<PlayerId, PlayerState> players = [];

    public PlayerState GetPlayerSystemState(PlayerId playerId)
    {
        if (!players.TryGetValue(playerId, out var player))
            players.Add(playerId, player = new PlayerState());
        return player;
    }

    public override SystemState Copy()
    {
        var copy = new ExperienceSystemState();
        foreach (var (playerId, player) in players)
            copy.players.Add(playerId, player.Copy());
        return copy;
    }

    public sealed class PlayerState : ICopyable<PlayerState>
    {
        public uint TotalExperience { get; set; }
        public uint CurrentLevel { get; set; }
        public List<ExperienceGain> ExperienceGains { get; private init; } = [];

        public PlayerState Copy() =>
            new() { TotalExperience = TotalExperience, CurrentLevel = CurrentLevel, ExperienceGains = [.. ExperienceGains] };
    }
}
