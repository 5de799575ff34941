using System.Collections;
using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Debug;

public sealed record StatsPanelCloseMessage : IMessage;

/// <summary>Shows statistics over the running game. It reopens when it was closed together with all other views, but not when it was closed by a message.</summary>
public sealed class StatsPanelPresenter : UiPresenter
{
    [Inject] readonly ICoroutineService routines = null!;
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly IMessageHubService messageHub = null!;

    bool closedByMessage;

    protected override void OnOpening()
    {
        closedByMessage = false;
        messageHub.Subscribe<StatsPanelCloseMessage>(_ =>
        {
            closedByMessage = true;
            ui.CloseUi(UiViews.Catalogue.StatsPanel);
        }, this);
    }

    protected override void OnClosed()
    {
        messageHub.UnsubscribeAll(this);
        if (!closedByMessage)
            routines.StartCoroutine(Reopen());
    }

    IEnumerator Reopen()
    {
        yield return null;
        ui.OpenUi(UiViews.Catalogue.StatsPanel);
    }
}
