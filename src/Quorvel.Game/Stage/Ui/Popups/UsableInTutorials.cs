using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Tutorials;

namespace Quorvel.Ui;

/// <summary>
/// Tutorials lock whatever they do not need. What stands here can be touched all the same while its view is open: nobody shall be caught by
/// a popup.
/// </summary>
public sealed class UsableInTutorials : SubPresenter
{
    [Authored] List<SceneObject> objects = [];
    IInputRestrictionService inputRestriction = null!;
    IMessageHubService messageHub = null!;

    [Inject]
    internal void Inject(IInputRestrictionService inputRestrictionService, IMessageHubService messageHubService) =>
        (inputRestriction, messageHub) = (inputRestrictionService, messageHubService);

    protected internal override void OnOpening()
    {
        // Every tutorial begins with an empty list.
        messageHub.Subscribe<TutorialMessages.TutorialStarted>(_ => AddToWhitelist(), this);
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
