using Quorvel.Audio;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>One of several tabs. Locked ones can be clicked as well; the listener decides what happens.</summary>
public sealed class TabButtonView : Component
{
    [Authored] DefaultButton button = null!;
    [Authored] Image? normalIconImage;
    [Authored] Image? lockedIconImage;
    [Authored] Text normalLabelText = null!;
    [Authored] Text lockedLabelText = null!;
    [Authored] SceneObject? activeBackground;
    [Authored] SceneObject? inactiveBackground;
    [Authored] SceneObject notificationContainer = null!;
    [Authored] NotificationBubbleView? notificationView;
    [Authored] SceneObject normalView = null!;
    [Authored] SceneObject lockedView = null!;
    [Authored] bool applyTextSettings;
    [Authored] Color activeTextColor = UiConstants.UiTextColors.White;
    [Authored] Color inactiveTextColor = UiConstants.UiTextColors.White;

    IAudioService? audio;
    AudioContainer? buttonSound;

    public event Action<TabButtonView>? OnClick;

    public bool IsSelectable { get; private set; }

    /// <summary>Identifies the tab to its owner.</summary>
    public string Data { get; private set; } = "";

    [Inject]
    internal void Inject(IAudioService? audioService, AudioAssetCatalogue? catalogue)
    {
        audio = audioService;
        buttonSound = catalogue?.UI_Tab_Change;
    }

    protected override void OnCreated()
    {
        // Tabs have their own sound.
        button.SetMuted(true);
        notificationContainer.SetActive(false);
    }

    [AuthoredAction]
    public void OnButtonClicked()
    {
        OnClick?.Invoke(this);
        if (buttonSound is not null)
            audio?.PlaySoundEffect(buttonSound);
    }

    public void SetData(string label, Sprite? icon, string data)
    {
        normalLabelText.Content = lockedLabelText.Content = label;
        if (normalIconImage is not null)
            normalIconImage.Sprite = icon;
        if (lockedIconImage is not null)
            lockedIconImage.Sprite = icon;
        Data = data;
    }

    public void SetSelected(bool selected)
    {
        activeBackground?.SetActive(selected);
        inactiveBackground?.SetActive(!selected);
        if (applyTextSettings)
            normalLabelText.Color = selected ? activeTextColor : inactiveTextColor;
    }

    public void SetSelectable(bool selectable)
    {
        IsSelectable = selectable;
        normalView.SetActive(selectable);
        lockedView.SetActive(!selectable);
    }

    public void SetNotification(bool active) => notificationContainer.SetActive(active);

    public void SetNotificationNumber(int count)
    {
        SetNotification(count > 0);
        notificationView?.SetNumber(count);
    }
}
