using System.Numerics;
using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;

namespace Quorvel.Castle;

/// <summary>Shows the castle in the stage that the player has brought it to.</summary>
sealed class CastlePresenter : Component
{
    readonly List<RoomView> roomViews = [];

    [Authored] Transform backgroundContainer = null!;

    [Inject] readonly IAssetLoader assets = null!;
    [Inject] readonly IPlayersDataProvider players = null!;
    [Inject] readonly IMessageHubService messageHub = null!;

    protected override void OnStart()
    {
        messageHub.Subscribe<PlayerMessages.OnKitchenStageChanged>(_ => ChangeStage(), this);
        FindAll(roomViews);
        SetStage();
    }

    protected override void OnDestroyed() => messageHub.UnsubscribeAll(this);

    void SetStage()
    {
        string stage = players.GetOwnPlayer().KitchenStageId ?? KitchenStageDefinition.First;
        StagePictures.Show(assets.GetAssetInstance<SceneObject>(stage + "_background")!, backgroundContainer);
        foreach (var room in roomViews)
            room.SetStage(assets, stage);
    }

    void ChangeStage()
    {
        StagePictures.Remove(assets, backgroundContainer);
        foreach (var room in roomViews)
            room.DestroyStage(assets);
        SetStage();
    }
}

/// <summary>One picture at a time hangs in each place.</summary>
static class StagePictures
{
    internal static void Show(SceneObject picture, Transform container) => picture.Transform.SetParent(container, false);

    internal static void Remove(IAssetLoader assets, Transform container)
    {
        if (container.ChildCount > 0)
            assets.ReleaseAssetInstance(container.GetChild(0).Owner);
    }
}
