using Quorvel.Data;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Shows any question or notice. There is one button of each kind.</summary>
public sealed class GenericDecisionPopupPresenter : UiPresenter<GenericDecisionUiData>
{
    static readonly ResourceDefinition premium = new(ResourceIds.Premium);

    [Authored] Text titleText = null!;
    [Authored] Text messageText = null!;
    [Authored] SceneObject pictureRow = null!;
    [Authored] Image picture = null!;
    [Authored] SceneObject closeButton = null!;
    [Authored] SceneObject primaryButton = null!;
    [Authored] Text primaryText = null!;
    [Authored] SceneObject secondaryButton = null!;
    [Authored] Text secondaryText = null!;
    [Authored] SceneObject alertButton = null!;
    [Authored] Text alertText = null!;
    [Authored] SkipButtonPresenter premiumButton = null!;
    [Authored] Text premiumText = null!;

    protected override void OnLoaded() =>
        premiumButton.OnSkipCallback = () => Answer(closes: true, UiData.Buttons.OfType<GenericDecisionUiData.PremiumButtonData>().Last());

    protected override void OnSetInitialData()
    {
        titleText.Content = UiData.Title;
        messageText.Content = string.IsNullOrEmpty(UiData.TraceId) ? UiData.Message.Trim() : $"{UiData.Message.Trim()}\n-{UiData.TraceId}";
        pictureRow.SetActive(UiData.Picture is not null);
        picture.Sprite = UiData.Picture;
        closeButton.SetActive(UiData.IsCloseButtonActive);
        foreach (var button in (ReadOnlySpan<SceneObject>)[primaryButton, secondaryButton, alertButton, premiumButton.Owner])
            button.SetActive(false);
        for (int i = 0; i < UiData.Buttons.Count; i++)
        {
            var (button, label) = GetElements(UiData.Buttons[i]);
            label.Content = UiData.Buttons[i].Text;
            button.Transform.SiblingIndex = i;
            button.SetActive(true);
            if (UiData.Buttons[i] is GenericDecisionUiData.PremiumButtonData priced)
                premiumButton.SetSkipCost(new ResourceVO(premium, priced.Price), priced.PremiumFeature);
        }
    }

    (SceneObject Button, Text Label) GetElements(GenericDecisionUiData.BaseButtonData data) => data switch
    {
        GenericDecisionUiData.ButtonData { Skin: GenericDecisionUiData.ButtonSkin.Secondary } => (secondaryButton, secondaryText),
        GenericDecisionUiData.ButtonData { Skin: GenericDecisionUiData.ButtonSkin.Alert } => (alertButton, alertText),
        GenericDecisionUiData.ButtonData => (primaryButton, primaryText),
        _ => (premiumButton.Owner, premiumText),
    };

    [AuthoredAction]
    public void Answer(GenericDecisionUiData.ButtonSkin skin)
    {
        // Answers of the same kind share a button, which gives all of them.
        GenericDecisionUiData.ButtonData[] answers = [.. UiData.Buttons.OfType<GenericDecisionUiData.ButtonData>().Where(button => button.Skin == skin)];
        Answer(closes: UiData.IsClosingOnClick || Array.Exists(answers, static answer => answer.AlwaysCloses), answers);
    }

    void Answer(bool closes, params GenericDecisionUiData.BaseButtonData[] answers)
    {
        var question = UiData;
        foreach (var answer in answers)
            answer.Action?.Invoke();
        // The action may already have opened the next question in this popup.
        if (closes && UiData == question)
            Close();
    }
}
