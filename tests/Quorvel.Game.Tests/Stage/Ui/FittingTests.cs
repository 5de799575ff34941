using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Gallery;
using Quorvel.GameStates;
using Quorvel.Localization;
using Quorvel.StateCharts;
using Quorvel.Tests.MainMenu;
using Quorvel.Ui;

namespace Quorvel.Tests.Ui;

/// <summary>Words grow and shrink with each language, and places with each window.</summary>
public sealed class FittingTests : MenuGame
{
    [Theory]
    [InlineData(1080, 1920)]
    [InlineData(1440, 1920)]
    public void Every_text_of_every_view_fits_its_place_in_all_languages(int width, int height)
    {
        using var game = HeadlessHost.Start(new()
        {
            Assets = GameFiles.Assets, FirstScene = "Gallery", Assemblies = [typeof(GameMarker).Assembly], ScreenSize = (width, height),
        });
        game.RunUntil(() => Scenes.IsLoaded("Gallery"), 10);
        game.Do(() => Input.Script.Tap("ViewsTab"));
        game.RunUntil(() => Scenes.FindActive("Views/Doors/GenericTextPopup") != null, 30);
        var gallery = Scenes.Find("Gallery")!.Container!;
        var (ui, assets, localization) = (gallery.Resolve<IUiService>(), gallery.Resolve<IAssetLoader>(), gallery.Resolve<ILocalizationService>());
        var page = Scenes.FindActive("Views")!.Get<ViewsPage>()!;

        var misfits = new SortedSet<string>(StringComparer.Ordinal);
        foreach (var view in ViewsPage.All.ToList())
        {
            // Its files come with the first language; in the others it opens at once.
            foreach (var language in localization.AvailableLanguages)
            {
                bool isOpen = false;
                void Note(IUiDefinition definition, UiLayerDefinition _) => isOpen |= definition == view;
                ui.UiOpened += Note;
                game.Do(() =>
                {
                    localization.Switch(language);
                    page.StartRoutine(ui.OpenSample(view, assets));
                });
                for (int frame = 0; !isOpen && frame < 100; frame++)
                    game.Frame();
                ui.UiOpened -= Note;
                game.Step(0.1f);
                AddMisfits(misfits, language);
                CloseAtOnce();
            }
        }
        Assert.True(misfits.Count == 0, string.Join("\n", misfits));

        void CloseAtOnce()
        {
            var views = new List<UiPresenter>();
            Components.All(views);
            views.ForEach(view => view.CanPlayAnimations = false);
            game.Do(ui.CloseAllUi);
            game.Step(0.1f);
        }
    }

    [Fact]
    public void So_does_every_text_of_the_menu()
    {
        IStateChartEvent[] tabs =
        [
            MainMenuStateEvents.SwitchToCastleTabStateEvent, MainMenuStateEvents.SwitchToShopTabStateEvent, MainMenuStateEvents.SwitchToEventsTabStateEvent,
            MainMenuStateEvents.SwitchToBattleTabStateEvent, MainMenuStateEvents.SwitchToArenaLadderStateEvent,
        ];
        Start(tokens: 160, trophies: 1500, claimed: 160);
        var (hub, localization) = (Resolve<IMessageHubService>(), Resolve<ILocalizationService>());
        var misfits = new SortedSet<string>(StringComparer.Ordinal);
        foreach (var language in localization.AvailableLanguages)
        {
            Game.Do(() => localization.Switch(language));
            foreach (var tab in tabs)
            {
                Game.Do(() => hub.Publish(new GameStateMessages.ChangeStateMessage(tab)));
                Game.Step(0.6f);
                AddMisfits(misfits, language);
            }
        }
        Assert.True(misfits.Count == 0, string.Join("\n", misfits));
    }

    static void AddMisfits(SortedSet<string> misfits, Locale language)
    {
        var texts = new List<Text>();
        Components.All(texts);
        foreach (var text in texts)
            if (text.Find<UiPresenter>(Search.Parents) is not null && text.Misfit is { } misfit)
                misfits.Add($"{text.Owner.Path} {language}: \"{text.Content}\" is {misfit}");
    }
}
