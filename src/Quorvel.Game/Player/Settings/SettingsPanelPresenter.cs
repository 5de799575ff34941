using Quorvel.Accounts;
using Quorvel.Audio;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Offline;
using Quorvel.Ui;

namespace Quorvel.Settings;

/// <summary>The player's settings. Changes apply immediately.</summary>
public sealed class SettingsPanelPresenter : UiPresenter
{
    [Authored] Text versionText = null!;
    [Authored] Toggle musicToggleView = null!;
    [Authored] Toggle sfxToggleView = null!;
    [Authored] Text language = null!;

    /// <summary>Buttons for features that need a game server or an account; disabled for now.</summary>
    [Authored] DefaultButton[] notYet = [];

    [Inject] readonly IAudioService audio = null!;
    [Inject] readonly ISettingsService settings = null!;
    [Inject] readonly ILocalizationService localization = null!;
    [Inject] readonly IPlayerService player = null!;
    [Inject] readonly IAccountInfoDataProvider account = null!;
    [Inject] readonly IOfflineProgress progress = null!;
    [Inject] readonly IApplicationService application = null!;
    [Inject] readonly IUiService ui = null!;
    [Inject] readonly IMessageHubService messageHub = null!;

    protected override void OnLoaded()
    {
        musicToggleView.OnValueChanged.Add(OnMusicToggleClicked);
        sfxToggleView.OnValueChanged.Add(OnSfxToggleClicked);
        foreach (var button in notYet)
        {
            button.SetInteractable(false, desaturateOnDisable: true);
            button.OnDisabledButtonClicked = () => messageHub.Publish(new FloatingTextMessages.SpawnFloatingTextMessage(LocaKeys.Base.Generic.ComingSoon));
        }
    }

    protected override void OnOpening()
    {
        versionText.Content = account.GetCurrentVersionText();
        language.Content = Loca.GetLocaleName(localization.CurrentLanguage);
        musicToggleView.SetWithoutNotify(!audio.IsMuted(AudioChannelEnum.Music));
        sfxToggleView.SetWithoutNotify(!audio.IsMuted(AudioChannelEnum.GenericEffects));
    }

    void OnMusicToggleClicked(bool isOn)
    {
        audio.SetMute(AudioChannelEnum.Music, !isOn, writeToDisk: true);
        settings.SaveMusicMuted(!isOn);
    }

    /// <summary>One switch mutes the sound effects of both the UI and battles.</summary>
    void OnSfxToggleClicked(bool isOn)
    {
        audio.SetMute(AudioChannelEnum.GenericEffects, !isOn, writeToDisk: true);
        audio.SetMute(AudioChannelEnum.BattleEffects, !isOn, writeToDisk: true);
        settings.SaveSfxMuted(!isOn);
    }

    [AuthoredAction]
    public void OnLanguageButtonClicked() => ui.Open(new LanguageSelectionPopupUiData(
        localization.AvailableLanguages, OnLanguageChanged, localization.CurrentLanguage, ShowAllLanguagesOption: false, ShowLocalizedLanguageNames: false));

    [AuthoredAction]
    public void OnPrivacyPolicyButtonClicked() =>
        ui.Open(new GenericTextUiData(Loca.GetText(LocaKeys.Features.Settings.Privacy_Label), Loca.GetText(LocaKeys.Features.Settings.Privacy_Text)));

    /// <summary>Currently unreachable: its button is one of <see cref="notYet"/>.</summary>
    [AuthoredAction]
    public void ResetAccount() => messageHub.Publish(ConfirmationMessages.BeforeLoss(
        Loca.GetText(LocaKeys.Features.Settings.Reset_Progress_Headline),
        Loca.GetText(LocaKeys.Features.Settings.Reset_Progress_Confirmation_Text),
        keep: Loca.GetText(LocaKeys.Base.Generic.Cancel),
        lose: Loca.GetText(LocaKeys.Base.Generic.Confirm),
        onLose: Logout));

    void Logout()
    {
        settings.DeleteAll();
        progress.DeleteProgress();
        application.Reload(ReloadReason.NewGameStart, () => application.IsReloadScheduled = false);
    }

    /// <summary>Changing the language reloads the game.</summary>
    void OnLanguageChanged(Locale locale)
    {
        player.ChangeLocale(locale).Forget();
        ui.CloseUi(LanguageSelectionPopupUiData.View);
    }
}
