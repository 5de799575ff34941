using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Alerts;

/// <summary>Shows the alerts published by any part of the game. Errors and notices appear in front of everything else.</summary>
sealed class UiAlertService(IMessageHubService messageHub, IUiService ui, IApplicationService application) : IInitializable, IDisposable
{
    public void Initialize()
    {
        On<AlertMessages.ShowInfoMessage>(m => ShowNotice(Loca.GetText(LocaKeys.Base.Generic.Info), m.MessageText, m.ButtonText, m.ButtonAction));
        On<AlertMessages.ShowErrorMessage>(m => ShowAlert(new(
            Loca.GetText(LocaKeys.Base.Generic.Error), m.MessageText, m.ButtonText, m.ButtonAction,
            ShowSupportButton: true, ShowDeleteAccountButton: false, m.TraceId)));
        On<AlertMessages.ShowAlertMessage>(ShowAlert);
        On<AlertMessages.GameError>(m => ShowNotice(m.Headline, m.Message, m.ButtonText, m.ButtonAction));
        On<AlertMessages.Info>(m => ShowNotice(m.Headline, m.Message, m.ButtonText, m.ButtonAction));
        On<AlertMessages.ShowAccountResetAlertMessage>(_ => ShowNotice(
            Loca.GetText(LocaKeys.Base.Alerts.NewAccountNecessaryHeader),
            Loca.GetText(LocaKeys.Base.Alerts.NewAccountNecessary),
            Loca.GetText(LocaKeys.Base.Alerts.NewAccountNecessaryButton),
            Reload));
        On<GameAlertMessages.MissingRequirementsInfo>(OnMissingRequirements);
        On<GameAlertMessages.LockedFeature>(m =>
            ui.Open(new LockedFeatureUiData(m.Feature, m.Age, m.IsImplemented), UiLayers.Popups));
    }

    public void Dispose() => messageHub.UnsubscribeAll(this);

    void On<T>(Action<T> show) where T : IMessage => messageHub.Subscribe(show, this);

    void ShowNotice(string headline, string message, string? buttonText, Action? buttonAction) =>
        ShowAlert(new(headline, message, buttonText, buttonAction, ShowSupportButton: false, ShowDeleteAccountButton: false, TraceId: null));

    void ShowAlert(AlertMessages.ShowAlertMessage alert)
    {
        List<GenericDecisionUiData.BaseButtonData> buttons = [];
        if (alert.ShowDeleteAccountButton)
            // Always closes the alert, which would otherwise cover the confirmation popup.
            buttons.Add(new GenericDecisionUiData.ButtonData(
                Loca.GetText(LocaKeys.Base.Alerts.DeleteAccountButton), ConfirmDeletion, GenericDecisionUiData.ButtonSkin.Alert, AlwaysCloses: true));
        if (alert.ShowSupportButton)
            buttons.Add(new GenericDecisionUiData.ButtonData(
                Loca.GetText(LocaKeys.Base.OptionsPopup.SupportButton), null, GenericDecisionUiData.ButtonSkin.Secondary));
        // Usually the only way to dismiss the alert, so without an action the button has to close it.
        buttons.Add(new GenericDecisionUiData.ButtonData(
            string.IsNullOrEmpty(alert.ButtonText) ? Loca.GetText(LocaKeys.Base.Generic.Ok) : alert.ButtonText,
            alert.ButtonAction, AlwaysCloses: alert.ButtonAction == null));

        ui.Open(new GenericDecisionUiData
        {
            Title = alert.HeadlineText,
            Message = alert.MessageText,
            TraceId = alert.TraceId,
            // The support button leaves the alert open, because it still needs an answer.
            IsClosingOnClick = !alert.ShowSupportButton,
            Buttons = buttons,
        }, UiLayers.AboveEverything);
    }

    void ConfirmDeletion() => messageHub.Publish(ConfirmationMessages.BeforeLoss(
        Loca.GetText(LocaKeys.Base.Alerts.ConfirmDeletion),
        Loca.GetText(LocaKeys.Base.Alerts.AreYouSure),
        keep: Loca.GetText(LocaKeys.Base.Generic.Cancel),
        lose: Loca.GetText(LocaKeys.Base.Generic.Yes),
        onLose: Reload));

    void Reload() => application.Reload(ReloadReason.Error);

    void OnMissingRequirements(GameAlertMessages.MissingRequirementsInfo message)
    {
        string text = message.MissingRequirements[0] is ResourceRequirement
            ? Loca.GetText(LocaKeys.Base.Generic.NotEnoughResources)
            : $"Missing following requirement: {message.MissingRequirements[0].GetType().Name}";
        messageHub.Publish(new FloatingTextMessages.SpawnFloatingTextMessage(text, IsLocaId: false));
    }
}
