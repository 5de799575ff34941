using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Alerts;

/// <summary>Asks the player to choose between two answers.</summary>
sealed class UiConfirmationService(IMessageHubService messageHub, IUiService ui) : IInitializable, IDisposable
{
    public void Initialize() => messageHub.Subscribe<ConfirmationMessages.ShowConfirmationMessage>(Ask, this);

    public void Dispose() => messageHub.UnsubscribeAll(this);

    void Ask(ConfirmationMessages.ShowConfirmationMessage question)
    {
        var no = new GenericDecisionUiData.ButtonData(
            question.CancelButtonText, question.CancelAction, GenericDecisionUiData.ButtonSkin.Secondary);
        var yes = new GenericDecisionUiData.ButtonData(question.ConfirmButtonText, question.ConfirmAction);
        ui.Open(new GenericDecisionUiData { Title = question.HeadlineText, Message = question.MessageText, Picture = question.Picture as Sprite, Buttons = [no, yes] });
    }
}
