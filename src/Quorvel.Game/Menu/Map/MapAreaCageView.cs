using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Ui;

namespace Quorvel.Map;

/// <summary>A captive on the map, caged and freed as the campaign progresses.</summary>
sealed class MapAreaCageView : Component
{
    /// <summary>In campaign tokens, compared with the player's highest progress.</summary>
    [Authored] int captureAtProgress = 50, rescueAtProgress = 160;
    [Authored] List<SceneObject> cagedObjects = [], unCagedObjects = [];

    /// <summary>The rescue counts once the reward of the last battle has been claimed.</summary>
    [Authored] List<SceneObject> objectsHideAfterRescue = [], objectsShowAfterRescue = [];

    /// <summary>Hidden after the rescue, even if another list shows them.</summary>
    [Authored] List<SceneObject> disableAfterRescue = [];

    [Inject] readonly IPveLadderDataProvider pveLadder = null!;
    [Inject] readonly IMessageHubService messageHub = null!;

    protected override void OnEnabled()
    {
        messageHub.Subscribe<UiMessages.ActiveMapChanged>(_ => Show(), this);
        Show();
    }

    protected override void OnDisabled() => messageHub.UnsubscribeAll(this);

    void Show()
    {
        var progress = pveLadder.GetLadderProgress();
        bool isCaged = progress.MaxProgress >= captureAtProgress && progress.MaxProgress < rescueAtProgress;
        bool isRescued = progress.LastClaimedStep?.RequiredResourceAmount >= rescueAtProgress;
        SetActive(cagedObjects, isCaged);
        SetActive(unCagedObjects, !isCaged);
        SetActive(objectsHideAfterRescue, !isRescued);
        SetActive(objectsShowAfterRescue, isRescued);
        if (isRescued)
            SetActive(disableAfterRescue, false);
    }

    static void SetActive(List<SceneObject> objects, bool isActive)
    {
        foreach (var one in objects)
            one.SetActive(isActive);
    }
}
