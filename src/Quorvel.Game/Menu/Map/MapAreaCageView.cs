using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Ui;

namespace Quorvel.Map;

/// <summary>Something on the land that the player's way to the end changes: a captive is freed.</summary>
sealed class MapAreaCageView : Component
{
    /// <summary>In the tokens of the campaign, of the player's best day.</summary>
    [Authored] int captureAtProgress = 50, rescueAtProgress = 160;
    [Authored] List<SceneObject> cagedObjects = [], unCagedObjects = [];

    /// <summary>Freed is only who has been fetched: the last battle's prize was claimed.</summary>
    [Authored] List<SceneObject> objectsHideAfterRescue = [], objectsShowAfterRescue = [];

    /// <summary>Gone with the rescue, whatever else shows them until then.</summary>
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
