using Quorvel.Core;

namespace Quorvel.Simulation;

public sealed class UseSpellActionSystemState : SystemStateWithPlayerState<UseSpellActionSystemState.PlayerState>
{
    public sealed class PlayerState : ICopyable<PlayerState>
    {
        Dictionary<string, uint> readyTicks = [];

        /// <summary>The tick from which on the spell may be cast again; false when it was never cast.</summary>
        public bool GetReadyTick(string spellDefinitionId, out uint readyTick) => readyTicks.TryGetValue(spellDefinitionId, out readyTick);

        public void SetReadyTick(string spellDefinitionId, uint readyTick) => readyTicks[spellDefinitionId] = readyTick;

        public PlayerState Copy() => new() { readyTicks = new Dictionary<string, uint>(readyTicks) };
    }
}
