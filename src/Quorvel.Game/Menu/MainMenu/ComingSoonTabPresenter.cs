using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

public sealed record ComingSoonTabUiData(UiMessages.MainMenuTabType Tab) : IUiData;

/// <summary>Shown in place of a locked tab until the player switches to another one.</summary>
sealed class ComingSoonTabPresenter : UiPresenter<ComingSoonTabUiData>
{
    [Authored] Text title = null!;
    [Authored] Text description = null!;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly CastleUnlock castle = null!;
    [Inject] readonly IGameDefinitionDataProvider definitions = null!;

    protected override void OnSetInitialData()
    {
        title.Content = Loca.GetText($"{LocaKeys.Base.MenuPanel.MenuPanelKey}.{UiData.Tab}Tab");
        description.Content = UiData.Tab switch
        {
            UiMessages.MainMenuTabType.Castle => Loca.GetText(LocaKeys.Base.Generic.KitchenUnlocksAtTrophies, [castle.Trophies]),
            UiMessages.MainMenuTabType.Events => Loca.GetText(
                LocaKeys.Base.Generic.EventsUnlockAtTrophies, [definitions.Get<TrophyEventDefinition>(TrophyEventDefinition.Id).UnlockTrophyAmount]),
            _ => Loca.GetText(LocaKeys.Base.Generic.ComingSoon),
        };
    }

    protected override void OnEnabled() => messageHub.Subscribe<GameStateMessages.ChangeStateMessage>(_ => Close(), this);
    protected override void OnDisabled() => messageHub.UnsubscribeAll(this);
}
