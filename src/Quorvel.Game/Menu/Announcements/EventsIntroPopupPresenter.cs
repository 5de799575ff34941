using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Announcements;

/// <summary>Announces the trophy events.</summary>
public sealed class EventsIntroPopupPresenter : UiPresenter
{
    [Authored] Text eventDescText = null!;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IGameDefinitionDataProvider definitions = null!;

    protected override void OnOpening()
    {
        double days = definitions.Get<TrophyEventDefinition>(TrophyEventDefinition.Id).Duration.TotalDays;
        eventDescText.Content = Loca.GetText(LocaKeys.Features.Events.Event_Info, [days], (int)Math.Ceiling(days));
    }

    [AuthoredAction]
    public void OnShowButton()
    {
        messageHub.Publish(new GameStateMessages.ChangeStateMessage(MainMenuStateEvents.SwitchToEventsTabStateEvent));
        messageHub.Publish(new UiMessages.SwitchMainMenuTabToggle(UiMessages.MainMenuTabType.Events));
        Close();
    }
}
