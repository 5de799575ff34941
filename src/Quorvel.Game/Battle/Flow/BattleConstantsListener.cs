using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Passes the battle's constants to the simulation, which subscribes to no messages, whenever the game design is loaded.</summary>
sealed class BattleConstantsListener(IMessageHubService messageHub, IGameDefinitionDataProvider definitions) : IInitializable, IDisposable
{
    public void Initialize() => messageHub.Subscribe<GameDesignMessages.GameDesignDefinitionUpdated>(_ => Update(), this);

    public void Dispose() => messageHub.UnsubscribeAll(this);

    void Update()
    {
        GlobalBattleConfig.SetBattleValues(definitions.Get<GlobalConstantsDefinition>("battleSettings"));
        GlobalBattleConfig.SetFrenzyModeValues(definitions.Get<GlobalConstantsDefinition>("frenzyModeSettings"));
    }
}
