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
    public void Initialize() => messageHub.Subscribe<ResourceMessages.ResourceUpdatedMessage>(OnResourceUpdated, this);
    public void Dispose() => messageHub.UnsubscribeAll(this);

    void OnResourceUpdated(ResourceMessages.ResourceUpdatedMessage message)
    {
        if (message.Resource.DefinitionId != ResourceIds.Trophies || message.ChangeAmount < 0)
            return;

        var previous = arenas.GetArenaByProgress(message.Resource.Amount - message.ChangeAmount);
        foreach (var unit in garrison.GetUnitUnlocks(arenas.GetMaxProgressArena(), previous))
            coroutines.StartCoroutine(Load(unit));
    }

    IEnumerator Load(UnitDefinition unit)
    {
        yield return assets.LoadAssetsByLabel<SceneObject>(unit.GetCastleAssetId());
        messageHub.Publish(new CastleMessages.NewUnitAdded());
    }
}
