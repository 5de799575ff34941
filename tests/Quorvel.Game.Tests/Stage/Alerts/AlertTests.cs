using Quorvel.Alerts;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine.Tests;
using Quorvel.Localization;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.Tests.Alerts;

public sealed class AlertTests : IDisposable
{
    readonly GameFiles files = new();
    readonly MessageHubService hub = new(new CoreMessageHubMainChannel());
    readonly IUiService ui;
    readonly IApplicationService application;
    readonly Calls uiCalls, applicationCalls;

    public AlertTests()
    {
        (ui, uiCalls) = Calls.Of<IUiService>();
        (application, applicationCalls) = Calls.Of<IApplicationService>();
        UiViews.Catalogue = files.Game.Load<UiTemplatesCatalogue>("UiTemplatesCatalogue").Result!;
        var texts = new CoreLocalizationService("en-US");
        LocalizationService.SetLocalizationServiceImplementation(texts);
        texts.Init(Locale.en_DK, [Locale.en_DK], new ResourcesLocalisationLoader());
        texts.Switch(Locale.en_DK);
        new UiAlertService(hub, ui, application).Initialize();
        new UiConfirmationService(hub, ui).Initialize();
    }

    public void Dispose() => files.Dispose();

    /// <summary>The data and layer of the newest popup.</summary>
    (GenericDecisionUiData Data, UiLayerDefinition Layer) Popup =>
        ((GenericDecisionUiData)uiCalls.All[^1].Arguments[2]!, (UiLayerDefinition)uiCalls.All[^1].Arguments[1]!);

    static string Describe(GenericDecisionUiData data) =>
        $"{data.Title}: {string.Join(", ", data.Buttons.Cast<GenericDecisionUiData.ButtonData>().Select(b => $"{b.Skin} {b.Text}"))}";

    [Fact]
    public void Error_alert_stays_open_until_OK_is_tapped()
    {
        hub.Publish(new AlertMessages.ShowErrorMessage("Boiled over", null, null, "42"));
        Assert.Equal("Oops: Secondary Support, Primary OK", Describe(Popup.Data));
        Assert.Equal(("Boiled over", "42", false, UiLayers.AboveEverything),
            (Popup.Data.Message, Popup.Data.TraceId, Popup.Data.IsClosingOnClick, Popup.Layer));
        Assert.Equal([false, true], Popup.Data.Buttons.Cast<GenericDecisionUiData.ButtonData>().Select(b => b.AlwaysCloses));
    }

    [Fact]
    public void Notice_without_a_button_text_has_an_OK_button()
    {
        hub.Publish(new AlertMessages.Info("Too late", "", ButtonAction: null, ButtonText: ""));
        Assert.Equal("Too late: Primary OK", Describe(Popup.Data));
    }

    [Fact]
    public void Deleting_the_account_asks_for_confirmation()
    {
        hub.Publish(new AlertMessages.ShowAlertMessage("Closed", "", "Fine", null, ShowSupportButton: true, ShowDeleteAccountButton: true, null));
        Assert.Equal("Closed: Alert Delete account, Secondary Support, Primary Fine", Describe(Popup.Data));
        Assert.Equal([true, false, true], Popup.Data.Buttons.Cast<GenericDecisionUiData.ButtonData>().Select(b => b.AlwaysCloses));

        Popup.Data.Buttons[0].Action!();
        Assert.Equal("Delete everything?: Secondary Yes, Primary Cancel", Describe(Popup.Data));
        Assert.Empty(applicationCalls.All);
        Popup.Data.Buttons[0].Action!();
        Assert.Equal(ReloadReason.Error, Assert.Single(applicationCalls.All).Arguments[0]);
    }

    [Fact]
    public void Missing_requirements_are_shown_as_floating_text()
    {
        FloatingTextMessages.SpawnFloatingTextMessage? said = null;
        hub.Subscribe<FloatingTextMessages.SpawnFloatingTextMessage>(m => said = m, this);
        hub.Publish(new GameAlertMessages.MissingRequirementsInfo([new ResourceRequirement(), new ResourceCapNotReachedRequirement()]));
        Assert.Equal(new("Not enough in the larder for that", IsLocaId: false), said);
        Assert.Empty(uiCalls.All);
    }

    [Fact]
    public void Back_key_closes_the_newest_popup_then_navigates_back_then_offers_to_quit()
    {
        using var back = StartBackKey();
        var (profile, settings, chest) = (UiViews.Catalogue.PlayerProfilePopup, UiViews.Catalogue.SettingsPanel, UiViews.Catalogue.RewardPanel);
        int stepsBack = 0;

        uiCalls.Raise("UiOpened", settings, UiLayers.Panels);
        uiCalls.Raise("UiOpened", profile, UiLayers.Popups);
        Press(back);
        Assert.Equal("StepBack", uiCalls.All[^1].Name);
        Assert.Equal(profile, uiCalls.All[^1].Arguments[0]);
        uiCalls.Raise("UiClosed", profile, UiLayers.Popups);
        uiCalls.All.Clear();

        // In a battle, panels have to be answered. Over a tab they close like popups, unless they have set their own back action.
        Press(back);
        Assert.Empty(uiCalls.All);
        uiCalls.Raise("UiOpened", UiViews.Catalogue.BattleTabPanel, UiLayers.HudPanels);
        Press(back);
        Assert.Equal(("StepBack", settings), (Assert.Single(uiCalls.All).Name, uiCalls.All[0].Arguments[0]));
        uiCalls.All.Clear();
        hub.Publish(new UiMessages.UpdateNavigationBar("Settings", () => stepsBack++));
        Press(back);
        uiCalls.Raise("UiOpened", chest, UiLayers.Rewards);
        Press(back);
        uiCalls.Raise("UiClosed", chest, UiLayers.Rewards);
        Assert.Equal((1, 0), (stepsBack, uiCalls.All.Count));

        hub.Publish(new UiMessages.UpdateNavigationBar("", null));
        uiCalls.Raise("UiClosed", settings, UiLayers.Panels);
        uiCalls.Raise("UiOpened", UiViews.Catalogue.GenericDecisionPopup, UiLayers.AboveEverything);
        Press(back);
        Assert.Empty(uiCalls.All);
        uiCalls.Raise("UiClosed", UiViews.Catalogue.GenericDecisionPopup, UiLayers.AboveEverything);
        hub.Publish(new UiMessages.FoldWithBackKey(() => hub.Publish(new UiMessages.FoldWithBackKey(null))));
        Press(back);
        Assert.Empty(uiCalls.All);
        Press(back);
        Assert.Equal("Leaving already?: Secondary Leave, Primary Stay", Describe(Popup.Data));
        Assert.Null(Popup.Data.Buttons[1].Action);
    }

    [Fact]
    public void Back_key_handles_the_second_of_two_queued_popups()
    {
        using var back = StartBackKey();
        var (arena, chest) = (UiViews.Catalogue.ArenaUnlockPopup, UiViews.Catalogue.RewardPanel);

        ShowTwo(chest, UiLayers.Rewards);
        Press(back);
        Assert.Empty(uiCalls.All);

        ShowTwo(arena, UiLayers.Popups);
        Press(back);
        Assert.Equal(("StepBack", arena), (Assert.Single(uiCalls.All).Name, uiCalls.All[0].Arguments[0]));

        // The next popup opens before the layer reports that the last one has closed.
        void ShowTwo(IUiDefinition view, UiLayerDefinition layer)
        {
            uiCalls.Raise("UiOpened", view, layer);
            uiCalls.Raise("UiOpened", view, layer);
            uiCalls.Raise("UiClosed", view, layer);
        }
    }

    [Fact]
    public void Back_key_closes_the_panel_in_front_even_if_one_below_has_closed()
    {
        using var back = StartBackKey();
        var (below, screen, above) = (UiViews.Catalogue.SettingsPanel, UiViews.Catalogue.ArenaLadder, UiViews.Catalogue.SeasonPassPanel);
        uiCalls.Raise("UiOpened", UiViews.Catalogue.BattleTabPanel, UiLayers.HudPanels);
        uiCalls.Raise("UiOpened", below, UiLayers.Panels);
        uiCalls.Raise("UiOpened", screen, UiLayers.Panels);
        hub.Publish(new UiMessages.UpdateNavigationBar("", () => Assert.Fail("The screen was left.")));
        uiCalls.Raise("UiClosed", below, UiLayers.Panels);
        uiCalls.Raise("UiOpened", above, UiLayers.Panels);
        Press(back);
        Assert.Equal(("StepBack", above), (Assert.Single(uiCalls.All).Name, uiCalls.All[0].Arguments[0]));
    }

    BackButtonController StartBackKey()
    {
        var registry = new UiRegistry(ui);
        registry.Initialize();
        var back = new BackButtonController(ui, registry, hub, Calls.Of<ITutorialDataProvider>().Service);
        back.Initialize();
        return back;
    }

    void Press(BackButtonController back)
    {
        files.Game.Touch.Back();
        files.Game.Frame();
        back.LateTick();
    }
}
