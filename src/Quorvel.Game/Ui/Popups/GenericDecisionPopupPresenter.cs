using Quorvel.Data;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Asks whatever it is told to ask.</summary>
public sealed class GenericDecisionPopupPresenter : UiPresenter<GenericDecisionUiData>
{
    static readonly ResourceDefinition premium = new(ResourceIds.Premium);

    [Authored] Text titleText = null!;
    [Authored] Text messageText = null!;
    [Authored] DefaultButton closeButton = null!;
    [Authored] DefaultButton primaryButton = null!;
    [Authored] Text primaryText = null!;
    [Authored] DefaultButton secondaryButton = null!;
    [Authored] Text secondaryText = null!;
    [Authored] DefaultButton alertButton = null!;
    [Authored] Text alertText = null!;
    [Authored] SkipButtonPresenter premiumButton = null!;
    [Authored] Text premiumText = null!;

    (DefaultButton Button, Text Label) GetElements(GenericDecisionUiData.ButtonSkin skin) => skin switch
    {
        GenericDecisionUiData.ButtonSkin.Secondary => (secondaryButton, secondaryText),
        GenericDecisionUiData.ButtonSkin.Alert => (alertButton, alertText),
        _ => (primaryButton, primaryText),
    };

    protected override void OnSetInitialData()
    {
        ResetButtons();
        titleText.Content = UiData.Title;
        messageText.Content = string.IsNullOrEmpty(UiData.TraceId) ? UiData.Message.Trim() : $"{UiData.Message.Trim()}\n-{UiData.TraceId}";
        closeButton.Owner.SetActive(UiData.IsCloseButtonActive);
        for (int i = 0; i < UiData.Buttons.Count; i++)
            Show(UiData.Buttons[i], i);
    }

    void ResetButtons()
    {
        foreach (var button in (ReadOnlySpan<DefaultButton>)[primaryButton, secondaryButton, alertButton])
        {
            button.OnClick.RemoveAll();
            button.Owner.SetActive(false);
        }
        premiumButton.OnSkipCallback = null;
        premiumButton.Owner.SetActive(false);
    }

    void Show(GenericDecisionUiData.BaseButtonData data, int index)
    {
        SceneObject shown;
        if (data is GenericDecisionUiData.ButtonData plain)
        {
            var (button, label) = GetElements(plain.Skin);
            bool closes = UiData.IsClosingOnClick || plain.AlwaysCloses;
            button.OnClick.Add(() => Answer(data, closes));
            label.Content = data.Text;
            shown = button.Owner;
        }
        else
        {
            var priced = (GenericDecisionUiData.PremiumButtonData)data;
            premiumButton.OnSkipCallback = () => Answer(data, closes: true);
            premiumButton.SetSkipCost(new ResourceVO(premium, priced.Price), priced.PremiumFeature);
            premiumText.Content = data.Text;
            shown = premiumButton.Owner;
        }
        shown.Transform.SiblingIndex = index;
        shown.SetActive(true);
    }

    void Answer(GenericDecisionUiData.BaseButtonData data, bool closes)
    {
        data.Action?.Invoke();
        if (closes)
            Close();
    }

    protected override void OnClosed() => ResetButtons();
}
