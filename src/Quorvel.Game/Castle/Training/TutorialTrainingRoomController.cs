using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.Training;

/// <summary>Lets a tutorial open the training room without a tap on its door.</summary>
sealed class TutorialTrainingRoomController : Component
{
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IUiService ui = null!;

    protected override void OnEnabled() =>
        messageHub.Subscribe<TutorialMessages.OpenTrainingRoomMessage>(_ => ui.OpenUi(UiViews.Catalogue.TrainingRoomPanel), this);

    protected override void OnDisabled() => messageHub.UnsubscribeAll(this);
}
