using System.Collections;
using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.SceneObjects;
using Quorvel.Ui;

namespace Quorvel.Gallery;

/// <summary>Opens the views that belong to no particular feature, with sample texts.</summary>
sealed class GalleryMenu : Component
{
    const float Seconds = 3;

    IUiService ui = null!;
    IMessageHubService messageHub = null!;

    [Inject]
    internal void Inject(IUiService uiService, IMessageHubService messageHubService, IAssetLoader assets, Container container)
    {
        (ui, messageHub) = (uiService, messageHubService);
        assets.SetContextContainer(container);
    }

    protected override void OnStart()
    {
        ui.OpenUi(UiViews.Catalogue.FloatingTextPanel);
        // The question can be closed by an answer, the back key, or a tap beside it.
        ui.UiClosed += (view, _) =>
        {
            if (view == UiViews.Catalogue.GenericDecisionPopup) ui.CloseUi(UiViews.Catalogue.BlurredBackgroundPanel);
        };
    }

    [AuthoredAction]
    public void Ask() => ui.Open(new GenericDecisionUiData
    {
        Title = "Leave the table?",
        Message = "The pests are still at the larder. If you go now, they will eat the cake.",
        IsCloseButtonActive = true,
        Buttons =
        [
            new GenericDecisionUiData.ButtonData("Leave", null, GenericDecisionUiData.ButtonSkin.Alert),
            new GenericDecisionUiData.ButtonData("Stay", null),
        ],
    });

    [AuthoredAction]
    public void AskForGems() => ui.Open(new GenericDecisionUiData
    {
        Title = "Hurry up?",
        Message = "The oven is still hot. A few gems make it hotter.",
        IsCloseButtonActive = true,
        Buttons = [new GenericDecisionUiData.PremiumButtonData("Finish now", null, 12)],
    });

    [AuthoredAction]
    public void Tell() => ui.Open(new GenericTextUiData(
        "How to merge", "Drag a cook onto another one of the same kind and rank. Together they make one who cooks better than both."));

    [AuthoredAction]
    public void Refuse() => ui.Open(new LockedFeatureUiData("Alliances", "", IsImplemented: false));

    [AuthoredAction]
    public void Float() => messageHub.Publish(new FloatingTextMessages.SpawnFloatingTextMessage("Not enough mana", IsLocaId: false));

    [AuthoredAction]
    public void Explain(RectTransform at)
    {
        var explained = at.GetWorldRect();
        ui.Open(new GenericTooltipUiData(
            "Archer", "Shoots carrots at the first pest on the path.", new(explained.Center.X, explained.YMax)));
    }

    [AuthoredAction]
    public void Point(RectTransform at)
    {
        ui.OpenUi(UiViews.Catalogue.VignetteBackgroundPanel, UiLayers.Tutorial, new VignetteBackgroundUiData(at, maskSizeMultiplier: 1.3f));
        StartRoutine(After(() => ui.CloseUi(UiViews.Catalogue.VignetteBackgroundPanel, UiLayers.Tutorial)));
    }

    [AuthoredAction]
    public void Wait()
    {
        messageHub.Publish(new ShowInteractionBlockerMessage(true));
        StartRoutine(After(() => messageHub.Publish(new ShowInteractionBlockerMessage(false))));
    }

    /// <summary>Opens a question over a blurred background.</summary>
    [AuthoredAction]
    public void Listen()
    {
        ui.OpenUi(UiViews.Catalogue.BlurredBackgroundPanel, new BlurredBackgroundUiData(disableBlur: false));
        ui.Open(new GenericDecisionUiData
        {
            Title = "Hush!",
            Message = "Something is nibbling behind the larder.",
            Buttons = [new GenericDecisionUiData.ButtonData("Look", null)],
        });
    }

    static IEnumerator After(Action action)
    {
        yield return Engine.Wait.Seconds(Seconds);
        action();
    }
}
