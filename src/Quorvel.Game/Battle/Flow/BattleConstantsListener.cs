using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Hands the tuning numbers of all battles to the simulation, which listens to nobody, as soon as the game design is there.</summary>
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
