using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Start;

sealed class ShowEndOfBetaService : IInitializable
{
    readonly IUiService ui;
    readonly string newsletterPage;

    public ShowEndOfBetaService(IUiService ui, string newsletterPage)
    {
        (this.ui, this.newsletterPage) = (ui, newsletterPage);
        CoreLogger.Log("EndOfBeta constructed!");
    }

    public void Initialize()
    {
        List<GenericDecisionUiData.BaseButtonData> buttons =
            [new GenericDecisionUiData.ButtonData(Loca.GetText(LocaKeys.Base.Generic.QuitYes), App.Quit, GenericDecisionUiData.ButtonSkin.Secondary)];
        if (newsletterPage.Length > 0)
            buttons.Insert(0, new GenericDecisionUiData.ButtonData("Sign up", OnSubscribeToNewsletter));
        ui.Open(new GenericDecisionUiData
        {
            Title = "End of beta",
            Message = "The test kitchen closes today. Thank you for cooking with us!"
                + (newsletterPage.Length > 0 ? "\nSubscribe to our newsletter below, and you will hear when the table is laid again." : ""),
            IsClosingOnClick = false,
            Buttons = buttons,
        }, UiLayers.PopupsForeground);
        CoreLogger.Log("Open EndOfBeta generic popup!");
    }

    void OnSubscribeToNewsletter()
    {
        App.OpenUrl(newsletterPage);
        App.Quit();
    }
}
