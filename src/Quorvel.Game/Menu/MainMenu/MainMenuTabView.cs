using Quorvel.Application;
using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.StateCharts;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

/// <summary>A button of the tab bar. If its tab is locked, it tells how to unlock it.</summary>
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

    /// <summary>False while the menu selects its initial tab, which the player hasn't touched.</summary>
    bool shouldPlaySound = true;

    /// <param name="isReached">Whether the menu shows this tab already. It is then not sent there again, as it may be in mid-transition.</param>
    public void Init(IStateChartEvent? toggleEvent, bool isInitialTab, bool isLocked, bool isReached = false)
    {
        this.toggleEvent = isReached ? null : toggleEvent;
        UpdateLockedState(isLocked);
        SetAnimator(toggle.IsOn);
        if (isInitialTab)
        {
            shouldPlaySound = false;
            toggle.IsOn = true;
            shouldPlaySound = true;
        }
        this.toggleEvent = toggleEvent;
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
        {
            // The explanation of a locked tab closes itself, but cannot do so while it is still loading.
            ui.CloseUi(UiViews.Catalogue.ComingSoonTabPanel);
            messageHub.Publish(new GameStateMessages.ChangeStateMessage(toggleEvent));
        }
        if (shouldPlaySound)
            audio.PlaySoundEffect(sounds.UI_Tab_Change);
    }
}
