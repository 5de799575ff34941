using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Online;

/// <summary>A form that is submitted once and waits for the answer. Closing it clears the input.</summary>
public abstract class AccountFormPresenter : UiPresenter
{
    [Authored] protected readonly DefaultButton confirmButton = null!;

    [Inject] private protected readonly AccountFields fields = null!;
    [Inject] protected readonly IMessageHubService messageHub = null!;
    [Inject] protected readonly IUiService ui = null!;
    [Inject] protected readonly IApplicationService application = null!;

    protected bool RequestInProgress { get; private set; }

    protected abstract bool IsValid { get; }
    protected abstract IEnumerable<GenericValidatedTextView> Fields { get; }

    protected void UpdateConfirmButton() => confirmButton.SetInteractable(IsValid && !RequestInProgress, desaturateOnDisable: true);

    protected void SetRequestInProgress(bool isInProgress)
    {
        RequestInProgress = isInProgress;
        UpdateConfirmButton();
    }

    protected override void OnClosed()
    {
        messageHub.UnsubscribeAll(this);
        RequestInProgress = false;
        foreach (var field in Fields)
            field.Text = "";
    }

    /// <summary>Reloads the game with the changed account.</summary>
    protected void ReloadAccount() => application.Reload(ReloadReason.AccountUpdate, () => application.IsReloadScheduled = false);

    protected void Tell(string title, string message, Action? onRead) => ui.Open(new GenericDecisionUiData
    {
        Title = title, Message = message, Buttons = [new GenericDecisionUiData.ButtonData(Loca.GetText(LocaKeys.Base.Generic.Ok), onRead)],
    });

    [AuthoredAction] public void OnConfirm() => SetRequestInProgress(true);
}
