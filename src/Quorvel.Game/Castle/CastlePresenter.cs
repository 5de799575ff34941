using System.Collections;
using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.VisualEffects;

namespace Quorvel.Castle;

/// <summary>Shows the castle in the player's current stage.</summary>
sealed class CastlePresenter : Component
{
    readonly List<RoomView> roomViews = [];

    /// <summary>The seconds until the dust effect covers the castle.</summary>
    const float DustAhead = 0.7f;
    const float BetweenRooms = 0.14f;

    [Authored] Transform backgroundContainer = null!;
    [Authored] VisualEffectTrigger effects = null!;
    [Authored] VisualEffectDefinition rebuilt = null!;

    [Inject] readonly IAssetLoader assets = null!;
    [Inject] readonly IPlayersDataProvider players = null!;
    [Inject] readonly IMessageHubService messageHub = null!;

    string currentStage = "";
    Routine? changing;

    protected override void OnStart()
    {
        messageHub.Subscribe<PlayerMessages.OnKitchenStageChanged>(OnStageChanged, this);
        FindAll(roomViews);
        SetStage(players.GetOwnPlayer().KitchenStageId ?? KitchenStageDefinition.First);
    }

    protected override void OnDestroyed()
    {
        messageHub.UnsubscribeAll(this);
        RemoveStage();
    }

    /// <summary>A change that is still running is replaced by the new one.</summary>
    void OnStageChanged(PlayerMessages.OnKitchenStageChanged message)
    {
        StopRoutine(changing);
        changing = StartRoutine(ChangeStage(message.KitchenStage));
    }

    void RemoveStage()
    {
        StagePictures.Remove(assets, backgroundContainer);
        foreach (var room in roomViews)
            room.DestroyStage(assets);
    }

    void SetStage(string stage)
    {
        currentStage = stage;
        StagePictures.Show(assets.GetAssetInstance<SceneObject>(currentStage + "_background")!, backgroundContainer);
        foreach (var room in roomViews)
            room.SetStage(assets, currentStage);
    }

    /// <summary>Swaps the stage behind a dust effect, then animates the rooms from bottom to top.</summary>
    IEnumerator ChangeStage(string stage)
    {
        effects.Spawn(rebuilt);
        yield return Wait.Seconds(DustAhead);

        string old = currentStage;
        RemoveStage();
        SetStage(stage);
        if (old != currentStage)
            assets.TryUnloadAssetsByLabel(old);
        for (int i = roomViews.Count - 1; i >= 0; i--)
        {
            roomViews[i].SpringUp();
            yield return Wait.Seconds(BetweenRooms);
        }
    }
}
