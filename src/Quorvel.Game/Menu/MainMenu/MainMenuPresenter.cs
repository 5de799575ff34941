using Quorvel.Application;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Ladders;
using Quorvel.Simulation;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

/// <param name="InitialTab">Either the battle tab or the castle tab.</param>
sealed record MainMenuUIData(UiMessages.MainMenuTabType InitialTab) : IUiData;

/// <summary>The bar with the five tabs.</summary>
sealed class MainMenuPresenter : UiPresenter<MainMenuUIData>
{
    [Authored] MainMenuTabView battleTab = null!, castleTab = null!, shopTab = null!, clanTab = null!, eventsTab = null!;

    IMessageHubService messageHub = null!;
    IArenaLadderDataProvider arenaLadder = null!;
    CastleUnlock castle = null!;
    long requiredTrophiesToUnlockEventsTab;

    [Inject]
    internal void Construct(
        IMessageHubService messageHubService,
        IArenaLadderDataProvider arenaLadderDataProvider,
        IGameDefinitionDataProvider definitions,
        CastleUnlock castleUnlock)
    {
        (messageHub, arenaLadder, castle) = (messageHubService, arenaLadderDataProvider, castleUnlock);
        requiredTrophiesToUnlockEventsTab = definitions.Get<TrophyEventDefinition>(TrophyEventDefinition.Id).UnlockTrophyAmount;
    }

    protected override void OnEnabled()
    {
        messageHub.Subscribe<ResourceMessages.ResourceUpdatedMessage>(OnResourcesUpdated, this);
        messageHub.Subscribe<TutorialMessages.TutorialStarted>(message => OnTutorial(message.TutorialKey), this);
        messageHub.Subscribe<TutorialMessages.TutorialFinished>(message => OnTutorial(message.TutorialKey), this);
        messageHub.Subscribe<UiMessages.SwitchMainMenuTabToggle>(OnSwitchMainMenuTabToggle, this);
    }

    protected override void OnDisabled() => messageHub.UnsubscribeAll(this);

    protected override void OnSetInitialData()
    {
        var initial = UiData?.InitialTab ?? UiMessages.MainMenuTabType.Battle;
        battleTab.Init(
            MainMenuStateEvents.SwitchToBattleTabStateEvent, initial == UiMessages.MainMenuTabType.Battle, isLocked: false, isReached: UiData is null);
        castleTab.Init(MainMenuStateEvents.SwitchToCastleTabStateEvent, initial == UiMessages.MainMenuTabType.Castle, !castle.IsCastleUnlocked);
        shopTab.Init(MainMenuStateEvents.SwitchToShopTabStateEvent, isInitialTab: false, isLocked: false);
        clanTab.Init(null, isInitialTab: false, isLocked: true);
        eventsTab.Init(MainMenuStateEvents.SwitchToEventsTabStateEvent, isInitialTab: false, !IsEventsUnlocked);
    }

    bool IsEventsUnlocked => arenaLadder.GetLadderProgress().MaxProgress >= requiredTrophiesToUnlockEventsTab;

    void OnResourcesUpdated(ResourceMessages.ResourceUpdatedMessage message)
    {
        if (message.Resource.DefinitionId == ResourceIds.Trophies)
            castleTab.UpdateLockedState(!castle.IsCastleUnlocked);
    }

    void OnTutorial(TutorialKeys key)
    {
        if (key == TutorialKeys.RestoreCastleTutorial)
            castleTab.UpdateLockedState(!castle.IsCastleUnlocked);
    }

    void OnSwitchMainMenuTabToggle(UiMessages.SwitchMainMenuTabToggle message)
    {
        MainMenuTabView? tab = message.MainMenuTabType switch
        {
            UiMessages.MainMenuTabType.Battle => battleTab,
            UiMessages.MainMenuTabType.Castle => castleTab,
            UiMessages.MainMenuTabType.Events => eventsTab,
            UiMessages.MainMenuTabType.Shop => shopTab,
            UiMessages.MainMenuTabType.Clan => clanTab,
            _ => null,
        };
        tab?.SetToggle(true);
    }

    [AuthoredAction]
    public void OnSettingsButton() => messageHub.Publish(new GameStateMessages.ChangeStateMessage(MainMenuStateEvents.SwitchToSettingsStateEvent));
}
