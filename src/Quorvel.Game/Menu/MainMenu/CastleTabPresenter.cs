using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

/// <summary>An invisible overlay that tells the tutorials when the player views the garrison.</summary>
sealed class CastleTabPresenter : UiPresenter
{
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly ITutorialService tutorials = null!;

    protected override void OnOpened()
    {
        messageHub.Subscribe<TutorialMessages.TutorialFinished>(_ => StartTutorialsIfNecessary(), this);
        messageHub.Publish(new TutorialMessages.GarrisonOpenedMessage());
        StartTutorialsIfNecessary();
    }

    protected override void OnClosed() => messageHub.UnsubscribeAll(this);

    void StartTutorialsIfNecessary() => tutorials.TryTutorialTrigger(TutorialKeys.GarrisonCollectTutorial);
}
