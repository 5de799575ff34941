using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Simulation;
using Quorvel.Tutorials;

namespace Quorvel.TutorialScenes;

/// <summary>
/// The power-up selection fixed by a tutorial. It ends with the battle even if the tutorial was aborted, or all later battles would offer the same
/// three. Selections made by others, such as debug tools, are left alone.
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
