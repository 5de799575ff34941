using System.Collections;
using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Castle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;

namespace Quorvel.Garrison;

/// <summary>A new arena brings new guards: loads their figures, and tells the castle, which may be open.</summary>
sealed class GarrisonBackgroundListener(
    IMessageHubService messageHub, IArenaLadderDataProvider arenas, IGarrisonDataProvider garrison, IAssetLoader assets, ICoroutineService coroutines)
    : IInitializable, IDisposable
{
    /// <summary>What the save brings back is not new: the castle loads those guards when it opens.</summary>
    public void Initialize() => messageHub.Subscribe<GameStateMessages.MainGameStateEnteredMessage>(
        _ => messageHub.Subscribe<LadderMessages.MaxProgressChangedMessage>(OnMaxProgressChanged, this), this);

    public void Dispose() => messageHub.UnsubscribeAll(this);

    void OnMaxProgressChanged(LadderMessages.MaxProgressChangedMessage message)
    {
        if (message.Ladder.DefinitionId != LadderIds.Arena)
            return;

        // Guards stay when trophies are lost: whoever wins them back has all of them already.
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
