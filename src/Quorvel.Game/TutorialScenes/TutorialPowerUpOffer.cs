using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>
/// The power-ups that a tutorial puts on offer. They go with their battle, whatever became of the tutorial: otherwise every later battle
/// would offer the same three. What others have set, the tools of the developers for example, is left alone.
/// </summary>
sealed class TutorialPowerUpOffer(
    IInputRestrictionService inputRestriction, ISimulationTutorialDataProvider current, IMessageHubService messageHub) : IInitializable, IDisposable
{
    IReadOnlyList<PlayerPowerUpInfo>? ownOffer;

    public void Initialize()
    {
        messageHub.Subscribe<BattleMessages.MatchEndedMessage>(_ => ClearOwn(), this);
        Scenes.SceneUnloaded += OnSceneUnloaded;
    }

    public void Dispose()
    {
        messageHub.UnsubscribeAll(this);
        Scenes.SceneUnloaded -= OnSceneUnloaded;
        ClearOwn();
    }

    public void Set(IEnumerable<string> powerUpIds, int preselectedIndex)
    {
        ownOffer = [.. powerUpIds.Select(id => new PlayerPowerUpInfo(id, PlayerPowerUpType.PowerUp))];
        inputRestriction.SetOverridePowerUpsSelection(ownOffer, preselectedIndex);
    }

    public void Clear() => inputRestriction.ClearOverridePowerUpsSelection();

    void ClearOwn()
    {
        if (ownOffer is not null && current.OverridePowerUpsSelection == ownOffer)
            Clear();
        ownOffer = null;
    }

    void OnSceneUnloaded(Scene scene)
    {
        if (scene.Name == "BattleContextScene")
            ClearOwn();
    }
}
