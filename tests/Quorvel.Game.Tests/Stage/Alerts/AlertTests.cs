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

    /// <summary>What the newest popup shows, and on which layer.</summary>
    (GenericDecisionUiData Data, UiLayerDefinition Layer) Popup =>
        ((GenericDecisionUiData)uiCalls.All[^1].Arguments[2]!, (UiLayerDefinition)uiCalls.All[^1].Arguments[1]!);

    static string Describe(GenericDecisionUiData data) =>
        $"{data.Title}: {string.Join(", ", data.Buttons.Cast<GenericDecisionUiData.ButtonData>().Select(b => $"{b.Skin} {b.Text}"))}";

    [Fact]
    public void An_error_can_always_be_answered_and_support_does_not_answer_it()
    {
        hub.Publish(new AlertMessages.ShowErrorMessage("Boiled over", null, null, "42"));
        Assert.Equal("Oops: Secondary Support, Primary OK", Describe(Popup.Data));
        Assert.Equal(("Boiled over", "42", false, UiLayers.AboveEverything),
            (Popup.Data.Message, Popup.Data.TraceId, Popup.Data.IsClosingOnClick, Popup.Layer));
        Assert.Equal([false, true], Popup.Data.Buttons.Cast<GenericDecisionUiData.ButtonData>().Select(b => b.AlwaysCloses));
    }

    [Fact]
    public void A_notice_without_words_for_its_answer_can_still_be_answered()
    {
        hub.Publish(new AlertMessages.Info("Too late", "", ButtonAction: null, ButtonText: ""));
        Assert.Equal("Too late: Primary OK", Describe(Popup.Data));
    }

    [Fact]
    public void Nobody_deletes_his_progress_by_mistake()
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
    public void What_is_missing_is_said_in_passing()
    {
        FloatingTextMessages.SpawnFloatingTextMessage? said = null;
        hub.Subscribe<FloatingTextMessages.SpawnFloatingTextMessage>(m => said = m, this);
        hub.Publish(new GameAlertMessages.MissingRequirementsInfo([new ResourceRequirement(), new ResourceCapNotReachedRequirement()]));
        Assert.Equal(new("Not enough in the larder for that", IsLocaId: false), said);
        Assert.Empty(uiCalls.All);
    }

    [Fact]
    public void Back_closes_the_newest_popup_then_goes_back_and_at_last_asks_to_leave()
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

        // In a battle a panel asks something. Over a tab it goes like a popup, unless it is the screen that says itself how one leaves it.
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
    public void Back_also_knows_the_second_of_two_that_waited_for_each_other()
    {
        using var back = StartBackKey();
        var (arena, chest) = (UiViews.Catalogue.ArenaUnlockPopup, UiViews.Catalogue.RewardPanel);

        ShowTwo(chest, UiLayers.Rewards);
        Press(back);
        Assert.Empty(uiCalls.All);

        ShowTwo(arena, UiLayers.Popups);
        Press(back);
        Assert.Equal(("StepBack", arena), (Assert.Single(uiCalls.All).Name, uiCalls.All[0].Arguments[0]));

        // The next one opens before the layer says that the last one has closed.
        void ShowTwo(IUiDefinition view, UiLayerDefinition layer)
        {
            uiCalls.Raise("UiOpened", view, layer);
            uiCalls.Raise("UiOpened", view, layer);
            uiCalls.Raise("UiClosed", view, layer);
        }
    }

    [Fact]
    public void Back_closes_what_lies_over_a_screen_also_when_something_below_has_gone_meanwhile()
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
