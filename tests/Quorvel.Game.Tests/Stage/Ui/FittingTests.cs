using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Crafting;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Gallery;
using Quorvel.GameStates;
using Quorvel.Localization;
using Quorvel.PowerUps;
using Quorvel.Spells;
using Quorvel.StateCharts;
using Quorvel.Tests.MainMenu;
using Quorvel.Ui;
using Quorvel.Units;

namespace Quorvel.Tests.Ui;

/// <summary>The length of texts depends on the language, and the space for them on the window.</summary>
public sealed class FittingTests : MenuGame
{
    [Theory]
    [InlineData(1080, 1920)]
    [InlineData(1440, 1920)]
    public void Texts_of_all_views_fit_in_all_languages(int width, int height)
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

        var misfits = new Misfits(game, localization);
        foreach (var view in ViewsPage.All.ToList())
        {
            // The view's files are loaded with the first language; in the others it opens immediately.
            foreach (var _ in misfits.EachLanguage())
            {
                bool isOpen = false;
                void Note(IUiDefinition definition, UiLayerDefinition _) => isOpen |= definition == view;
                ui.UiOpened += Note;
                game.Do(() => page.StartRoutine(ui.OpenSample(view, assets)));
                for (int frame = 0; !isOpen && frame < 100; frame++)
                    game.Frame();
                ui.UiOpened -= Note;
                game.Step(0.1f);
                misfits.Note();
                CloseAtOnce();
            }
        }
        misfits.Check();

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
    public void Texts_of_the_menu_fit_in_all_languages()
    {
        IStateChartEvent[] tabs =
        [
            MainMenuStateEvents.SwitchToCastleTabStateEvent, MainMenuStateEvents.SwitchToShopTabStateEvent, MainMenuStateEvents.SwitchToEventsTabStateEvent,
            MainMenuStateEvents.SwitchToBattleTabStateEvent, MainMenuStateEvents.SwitchToArenaLadderStateEvent,
            MainMenuStateEvents.SwitchToBattleTabStateEvent, MainMenuStateEvents.SwitchToSeasonPass,
        ];
        Start(tokens: 160, trophies: 1500, claimed: 160);
        var (hub, localization) = (Resolve<IMessageHubService>(), Resolve<ILocalizationService>());
        var units = Resolve<IGameDefinitionDataProvider>().GetAll<UnitDefinition>();
        var misfits = new Misfits(Game, localization);
        foreach (var _ in misfits.EachLanguage())
        {
            foreach (var tab in tabs)
            {
                Game.Do(() => hub.Publish(new GameStateMessages.ChangeStateMessage(tab)));
                Game.Step(0.6f);
                misfits.Note();
            }

            // Any hero may be the next milestone of the season pass.
            misfits.Try("SeasonPassPanel/Milestone/Label", units.Select(
                unit => Loca.GetText(LocaKeys.Features.Ladder.SeasonPass.NextMilestone,
                    [NumberLocalization.ToLevelText(30), Loca.GetText($"{LocaKeys.Features.Units.Names.NamesKey}.{unit.DefinitionId}")])));
        }
        misfits.Check();
    }

    /// <summary>The samples of the other tests show only one of each.</summary>
    [Fact]
    public void Texts_of_every_hero_spell_and_power_up_fit_in_all_languages()
    {
        Start(tokens: 40, trophies: 5000, claimed: 40);
        var (ui, definitions) = (Resolve<IUiService>(), Resolve<IGameDefinitionDataProvider>());
        var misfits = new Misfits(Game, Resolve<ILocalizationService>());
        foreach (var _ in misfits.EachLanguage())
        {
            Show(new CraftingRoomData(CraftingRoomPresenter.Tab.PowerUps));
            foreach (var powerUp in definitions.GetAll<PowerUpDefinition>())
                Show(new PowerUpViewData(powerUp, Icon: null, Locked: false));
            foreach (var spell in definitions.GetAll<SpellDefinition>())
                Show(new SpellInfoPopupData(spell, (_, _) => { }));
            foreach (var unit in definitions.GetAll<UnitDefinition>())
                Show(new UnitInfoPopupData(unit, UnitInfoPopupData.ButtonsVariant.Upgrade));
            Game.Do(ui.CloseAllUi);
            Game.Step(1);
        }
        misfits.Check();

        void Show<T>(T screen) where T : class, IUiData<T>
        {
            Game.Do(() => ui.Open(screen));
            Game.Step(0.3f);
            misfits.Note();
        }
    }
}
