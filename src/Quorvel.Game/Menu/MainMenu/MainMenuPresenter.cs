using Quorvel.Application;
using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Ladders;
using Quorvel.Simulation;
using Quorvel.StateCharts;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

/// <param name="InitialTab">The battle tab or the castle tab; others cannot be the first.</param>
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
        requiredTrophiesToUnlockEventsTab = definitions.Get<TrophyEventDefinition>("trophy_event").UnlockTrophyAmount;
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
        battleTab.Init(MainMenuStateEvents.SwitchToBattleTabStateEvent, initial == UiMessages.MainMenuTabType.Battle, isLocked: false);
        castleTab.Init(MainMenuStateEvents.SwitchToCastleTabStateEvent, initial == UiMessages.MainMenuTabType.Castle, !castle.IsOpen);
        shopTab.Init(MainMenuStateEvents.SwitchToShopTabStateEvent, isInitialTab: false, isLocked: false);
        clanTab.Init(null, isInitialTab: false, isLocked: true);
        eventsTab.Init(MainMenuStateEvents.SwitchToEventsTabStateEvent, isInitialTab: false, !IsEventsUnlocked);
    }

    bool IsEventsUnlocked => arenaLadder.GetLadderProgress().MaxProgress >= requiredTrophiesToUnlockEventsTab;

    void OnResourcesUpdated(ResourceMessages.ResourceUpdatedMessage message)
    {
        if (message.Resource.DefinitionId == ResourceIds.Trophies)
            castleTab.UpdateLockedState(!castle.IsOpen);
    }

    void OnTutorial(TutorialKeys key)
    {
        if (key == TutorialKeys.RestoreCastleTutorial)
            castleTab.UpdateLockedState(!castle.IsOpen);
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
    public void OpenSettings() => messageHub.Publish(new GameStateMessages.ChangeStateMessage(MainMenuStateEvents.SwitchToSettingsStateEvent));
}

/// <summary>One of the tabs in the bar. A locked one says what it waits for.</summary>
sealed class MainMenuTabView : Component
{
    static readonly int isToggled = Animator.Id("IsToggled");

    [Authored] Animator animator = null!;
    [Authored] Toggle toggle = null!;
    [Authored] SceneObject lockedIcon = null!;
    [Authored] UiMessages.MainMenuTabType tab;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IAudioService audio = null!;
    [Inject] readonly AudioAssetCatalogue sounds = null!;
    [Inject] readonly IUiService ui = null!;

    IStateChartEvent? toggleEvent;
    bool isLocked;

    /// <summary>The tab with which the menu opens was not touched by anybody.</summary>
    bool shouldPlaySound = true;

    public void Init(IStateChartEvent? toggleEvent, bool isInitialTab, bool isLocked)
    {
        this.toggleEvent = toggleEvent;
        UpdateLockedState(isLocked);
        SetAnimator(toggle.IsOn);
        if (!isInitialTab)
            return;
        shouldPlaySound = false;
        toggle.IsOn = true;
    }

    public void UpdateLockedState(bool isLocked)
    {
        this.isLocked = isLocked;
        lockedIcon.SetActive(isLocked);
    }

    public void SetToggle(bool isOn) => toggle.IsOn = isOn;

    protected override void OnEnabled() => toggle.OnValueChanged.Add(OnToggleValueChanged);
    protected override void OnDisabled() => toggle.OnValueChanged.RemoveAll();

    void SetAnimator(bool isOn) => animator.SetBool(isToggled, isOn);

    void OnToggleValueChanged(bool isOn)
    {
        SetAnimator(isOn);
        if (!isOn)
            return;
        if (isLocked)
            ui.OpenUi(UiViews.Catalogue.ComingSoonTabPanel, new ComingSoonTabUiData(tab));
        else if (toggleEvent is not null)
            messageHub.Publish(new GameStateMessages.ChangeStateMessage(toggleEvent));
        if (shouldPlaySound)
            audio.PlaySoundEffect(sounds.UI_Tab_Change);
        shouldPlaySound = true;
    }
}
