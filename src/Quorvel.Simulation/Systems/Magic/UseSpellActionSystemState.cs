using Quorvel.Core;

namespace Quorvel.Simulation;

public sealed class UseSpellActionSystemState : SystemStateWithPlayerState<UseSpellActionSystemState.PlayerState>
{
    public sealed class PlayerState : ICopyable<PlayerState>
    {
        Dictionary<string, uint> readyTicks = [];

        /// <summary>Gives the first tick in which the spell can be cast again. False if it was never cast.</summary>
        public bool GetReadyTick(string spellDefinitionId, out uint readyTick) => readyTicks.TryGetValue(spellDefinitionId, out readyTick);

        public void SetReadyTick(string spellDefinitionId, uint readyTick) => readyTicks[spellDefinitionId] = readyTick;

        public PlayerState Copy() => new() { readyTicks = new Dictionary<string, uint>(readyTicks) };
    }
}
