using Quorvel.Core;
using Quorvel.Data;

namespace Quorvel.Simulation;

public sealed class UseSpellActionSystemState : SystemState
{
    readonly List<PlayerState> players = [];

    public PlayerState GetPlayerSystemState(PlayerId playerId)
    {
        foreach (var player in players)
        {
            if (player.PlayerId == playerId)
                return player;
        }

        var created = new PlayerState(playerId);
        players.Add(created);
        return created;
    }

    public override SystemState Copy()
    {
        var copy = new UseSpellActionSystemState();
        foreach (var player in players)
            copy.players.Add(player.Copy());
        return copy;
    }

    public sealed class PlayerState(PlayerId playerId) : ICopyable<PlayerState>
    {
        readonly Dictionary<string, uint> readyTicks = [];

        PlayerState(PlayerState source) : this(source.PlayerId) => readyTicks = new Dictionary<string, uint>(source.readyTicks);

        public PlayerId PlayerId { get; } = playerId;

        /// <summary>The tick from which on the spell may be cast again; false when it was never cast.</summary>
        public bool GetReadyTick(string spellDefinitionId, out uint readyTick) => readyTicks.TryGetValue(spellDefinitionId, out readyTick);

        public void SetReadyTick(string spellDefinitionId, uint readyTick) => readyTicks[spellDefinitionId] = readyTick;

        public PlayerState Copy() => new(this);
    }
}
