using System.Collections;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Castle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;

namespace Quorvel.Garrison;

/// <summary>When the player reaches a new arena, loads the assets of its new garrison units and notifies the castle, which may be open.</summary>
sealed class GarrisonBackgroundListener(
    IMessageHubService messageHub, IArenaLadderDataProvider arenas, IGarrisonDataProvider garrison, IAssetLoader assets, ICoroutineService coroutines)
    : IInitializable, IDisposable
{
    /// <summary>Starts to listen after the save has been restored: units from the save are loaded with the castle.</summary>
    public void Initialize() => messageHub.Subscribe<GameStateMessages.MainGameStateEnteredMessage>(
        _ => messageHub.Subscribe<LadderMessages.MaxProgressChangedMessage>(OnMaxProgressChanged, this), this);

    public void Dispose() => messageHub.UnsubscribeAll(this);

    void OnMaxProgressChanged(LadderMessages.MaxProgressChangedMessage message)
    {
        if (message.Ladder.DefinitionId != LadderIds.Arena)
            return;

        // The garrison depends on the highest progress, so regained trophies add no units.
        var (previous, current) = (arenas.GetArenaByProgress(message.OldMaxProgress), arenas.GetArenaByProgress(message.NewMaxProgress));
        foreach (var unit in garrison.GetUnitUnlocks(current, previous))
            coroutines.StartCoroutine(Load(unit));
    }

    IEnumerator Load(UnitDefinition unit)
    {
        yield return assets.LoadAssetsByLabel<SceneObject>(unit.GetCastleAssetId());
        messageHub.Publish(new CastleMessages.NewUnitAdded());
    }
}
