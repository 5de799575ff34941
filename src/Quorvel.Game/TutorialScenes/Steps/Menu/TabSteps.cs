using Quorvel.Application;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

sealed class SetMainMenuTabStep : PublishMessageStep<UiMessages.SwitchMainMenuTabToggle>
{
    [Authored] readonly UiMessages.MainMenuTabType mainMenuTabType;
    protected override UiMessages.SwitchMainMenuTabToggle Message => new UiMessages.SwitchMainMenuTabToggle(mainMenuTabType);
}

sealed class OpenBattleTabTutorialStep : PublishMessageStep<GameStateMessages.ChangeStateMessage>
{
    protected override GameStateMessages.ChangeStateMessage Message => new GameStateMessages.ChangeStateMessage(MainMenuStateEvents.SwitchToBattleTabStateEvent);
}
