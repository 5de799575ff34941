using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Tutorials;

namespace Quorvel.Ui;

/// <summary>Keeps objects of an open view usable while a tutorial blocks everything it does not need, so that the player cannot get stuck in a popup.</summary>
public sealed class UsableInTutorials : SubPresenter
{
    [Authored] List<SceneObject> objects = [];
    IInputRestrictionService inputRestriction = null!;
    IMessageHubService messageHub = null!;
    ITutorialDataProvider? tutorials;

    [Inject]
    internal void Inject(IInputRestrictionService inputRestrictionService, IMessageHubService messageHubService, ITutorialDataProvider? tutorialDataProvider) =>
        (inputRestriction, messageHub, tutorials) = (inputRestrictionService, messageHubService, tutorialDataProvider);

    protected internal override void OnOpening()
    {
        // Every tutorial starts with an empty whitelist.
        messageHub.Subscribe<TutorialMessages.TutorialStarted>(_ => AddToWhitelist(), this);
        // Whitelisted objects shine, so without a tutorial they stay off the list.
        if (tutorials?.IsTutorialRunning() == true)
            AddToWhitelist();
    }

    void AddToWhitelist()
    {
        foreach (var usable in objects)
            inputRestriction.AddUiElementToWhitelist(usable);
    }

    protected internal override void OnClosed()
    {
        messageHub.UnsubscribeAll(this);
        foreach (var usable in objects)
            inputRestriction.RemoveUiElementFromWhitelist(usable);
    }
}
