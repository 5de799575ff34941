using System.Numerics;
using System.Reflection;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Crafting;
using Quorvel.Data;
using Quorvel.Decks;
using Quorvel.Engine;
using Quorvel.Offline;
using Quorvel.PowerUps;
using Quorvel.SceneObjects;
using Quorvel.Simulation;
using Quorvel.Spells;
using Quorvel.StatusIndicators;
using Quorvel.Ui;
using Quorvel.Units;

namespace Quorvel.Tests.Units;

/// <summary>Tests the training room, the crafting room and the hero popups through the UI.</summary>
public sealed class HeroScreenTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("quorvel-heroes-").FullName;
    HeadlessHost game = null!;

    public void Dispose()
    {
        game?.Dispose();
        Directory.Delete(folder, true);
    }

    static T Resolve<T>() where T : class => Scenes.Active.Container!.Resolve<T>();
    static UnitDefinition Unit(string id) => Resolve<IGameDefinitionDataProvider>().Get<UnitDefinition>("unit_" + id);
    static long Amount(string id) => Resolve<IResourcesDataProvider>().GetResourceAmount(id);
    static string TextOf(string path) => Find(path)!.Get<Text>()!.Content;

    /// <summary>Like a touch path: each name may be at any depth below the previous one.</summary>
    static SceneObject? Find(string path)
    {
        var names = path.Split('/');
        return names.Skip(1).Aggregate(Scenes.FindActive(names[0]), (above, name) => above is null ? null : Below(above, name));

        static SceneObject? Below(SceneObject above, string name)
        {
            foreach (var child in above.Transform.Children)
                if (child.Owner.ActiveSelf && (child.Owner.Name == name ? child.Owner : Below(child.Owner, name)) is { } found)
                    return found;
            return null;
        }
    }

    static string Deck => string.Join(' ', Resolve<IDeckDataProvider>().GetDeck().GetOccupiedSlots().Select(unit => unit.UnitId["unit_".Length..]));

    /// <param name="units">Units with their levels, such as "archer:2". The first five form the deck.</param>
    void Start(string units, long gold, int cards)
    {
        List<OfflineSavegame.Unit> owned =
        [
            .. units.Split(' ').Select(unit => unit.Split(':'))
                .Select(unit => new OfflineSavegame.Unit { id = "unit_" + unit[0], level = int.Parse(unit[1]) })
        ];
        File.WriteAllText(Path.Combine(folder, "offline_save.dat"), FieldJson.Write(new OfflineSavegame
        {
            units = owned,
            deckUnits = [.. owned.Take(5).Select(unit => unit.id!)],
            resources =
            [
                new() { id = "gold", amount = gold }, new() { id = "pve_tokens", amount = 40 },
                .. owned.Select(unit => new OfflineSavegame.Resource { id = unit.id, amount = cards })
            ],
            pveProgress = new() { maxAmount = 40, lastClaimedStepId = "pve_ladder_step_4" },
        }));
        game = GameFiles.Start(folder);
        game.RunUntil(() => Scenes.Active.Name == "MainMenuContextScene" && Scenes.FindActive("BattleTabPanel") is not null, maxSeconds: 30);
        game.Step(1);
    }

    void Tap(string path, float seconds = 1)
    {
        game.Touch.Tap(path);
        game.Step(seconds);
    }

    void OpenPage(string unit, UnitInfoPopupData.ButtonsVariant buttons = UnitInfoPopupData.ButtonsVariant.Upgrade)
    {
        game.Do(() => Resolve<IUiService>().Open(new UnitInfoPopupData(Unit(unit), buttons)));
        game.Step(1);
    }

    /// <summary>Provides only the rules of a battle.</summary>
    public class AnyBattle : DispatchProxy
    {
        static readonly MatchContext context = new(null!, players: [], waves: [], new MatchRules { UseUnitRange = true });

        protected override object? Invoke(MethodInfo? method, object?[]? arguments) => context;
    }

    [Fact]
    public void The_upgrade_arrow_and_progress_bar_are_hidden_at_the_maximum_level()
    {
        Start("archer:15 sentry:14", gold: 0, cards: 99999);
        Assert.Equal((15, 15), (Unit("archer").GetMaximumCardLevel(), Unit("sentry").GetMaximumCardLevel()));
        Assert.Equal((false, true), (HasArrow(0), HasArrow(1)));

        // The card progress must not suggest another level either.
        Tap("BattleTabPanel/Training");
        Assert.Equal((false, true), (IsFilling("archer"), IsFilling("sentry")));

        bool HasArrow(int card) => game.Touch.Find($"BattleTabPanel/DeckCard[{card}]/Upgrade") is not null;
        static bool IsFilling(string unit) => Find($"TrainingRoomPanel/Content/unit_{unit}/Cards/Fill") is not null;
    }

    [Fact]
    public void The_info_popup_shows_the_same_stats_that_battles_use()
    {
        Start("archer:1", gold: 0, cards: 0);
        var battle = new BalancingDataProvider();
        battle.Init(Resolve<IGameDefinitionDataProvider>(), DispatchProxy.Create<IBattleSimulationDataProvider, AnyBattle>());
        var display = Resolve<UnitStatsDisplayHelper>();
        var rows = new List<UnitInfoStatView>();
        var shown = 0;
        foreach (var unit in Resolve<IGameDefinitionDataProvider>().GetAll<UnitDefinition>())
            foreach (var level in new[] { 1, 8, unit.GetMaximumCardLevel() })
            {
                game.Do(() =>
                {
                    Resolve<IUnitsService>().AddOrUpdateUnit(unit, level);
                    Resolve<IUiService>().Open(new UnitInfoPopupData(unit, UnitInfoPopupData.ButtonsVariant.None));
                });
                game.RunUntil(() => Scenes.FindActive("UnitInfoPopup") is not null, maxSeconds: 5);
                rows.Clear();
                Find("UnitInfoPopup/Rows")!.FindAll(rows);
                var texts = rows.ToDictionary(row => TextIn(row, "Name"), row => TextIn(row, "Value"));
                foreach (var (stat, _) in unit.GetUnitCardLevel(level))
                {
                    var fought = display.GetFormattedStat(unit, stat, battle.GetUnitValue(stat, unit.UnitId, level, mergeRank: 1, manaPowerUp: 1));
                    Assert.Equal(!fought.IsHidden, texts.TryGetValue(UnitStatsDisplayHelper.GetLocalizedStatName(stat), out var text));
                    if (!fought.IsHidden)
                        Assert.Equal((unit.UnitId, level, stat, fought.FormattedString), (unit.UnitId, level, stat, text));
                    shown++;
                }
            }

        Assert.True(shown > 22 * 3 * 3);
        Assert.Silent(game.Errors);

        static string TextIn(UnitInfoStatView row, string name) => row.Transform.Find("Texts/" + name)!.Get<Text>()!.Content;
    }

    [Theory]
    [InlineData(0.5f)]
    [InlineData(10)]
    public void The_reveals_close_callback_runs_once_even_if_it_is_closed_early(float secondsWatched)
    {
        Start("archer:1", gold: 0, cards: 0);
        int ends = 0;
        game.Do(() => Resolve<IUiService>().Open(new UnitRevealUiData(Unit("vampire"), () => ends++)));
        game.Step(secondsWatched);
        game.Do(() => Resolve<IUiService>().CloseUi(UiViews.Catalogue.UnitRevealPopup));
        game.Step(0.5f);
        Assert.Equal(1, ends);
    }

    [Fact]
    public void The_music_is_quieter_during_the_fanfare_for_a_new_hero()
    {
        Start("archer:1", gold: 0, cards: 0);
        game.Do(() => Resolve<IUiService>().Open(new UnitRevealUiData(Unit("vampire"))));
        game.Step(3);
        Assert.Equal(-15, Level());
        game.Step(7);
        Assert.Equal(0, Level());

        float Level() => Resolve<AudioMixer>().TryGet("MusicVolume", out float decibels) ? decibels : float.NaN;
    }

    [Fact]
    public void A_new_heros_name_is_hidden_until_the_curtain_opens()
    {
        Start("archer:1", gold: 0, cards: 0);
        game.Do(() => Resolve<IUiService>().Open(new UnitRevealUiData(Unit("vampire"))));
        game.RunUntil(() => Find("UnitRevealPopup/Name") is not null, maxSeconds: 5);
        var name = Find("UnitRevealPopup/Name")!.Transform;
        for (int frame = 0; frame < 30; frame++, game.Step(1 / 60f))
            Assert.Equal((frame, 0), (frame, name.LocalScale.X));
        game.RunUntil(() => name.LocalScale.X >= 1, maxSeconds: 5);
    }

    [Fact]
    public void Nothing_shows_through_the_curtains_while_a_reveal_fades_in_or_out()
    {
        Start("archer:1", gold: 0, cards: 0);
        game.Do(() => Resolve<IUiService>().Open(new UnitRevealUiData(Unit("vampire"))));
        game.RunUntil(() => Find("UnitRevealPopup") is not null, maxSeconds: 5);
        int fading = 0;
        for (; Find("UnitRevealPopup") is { } popup; game.Step(1 / 60f))
        {
            if (popup.Get<CanvasGroup>()!.Alpha == 1)
                continue;
            fading++;
            Assert.Null(Find("UnitRevealPopup/Stage/Stand"));
            Assert.False(Find("UnitRevealPopup/Hero")?.Transform.Position.Y < popup.Rect!.GetWorldRect().Max.Y);
        }
        Assert.True(fading > 12);
    }

    [Fact]
    public void The_crafting_room_shows_the_crafted_or_selected_item_above_the_cauldron()
    {
        Start("archer:1", gold: 0, cards: 0);
        game.Do(() => Resolve<IResourceService>().ModifyResource("trophies", 100));
        game.Do(() => Resolve<IUiService>().Open(new CraftingRoomData(CraftingRoomPresenter.Tab.SpellSelection)));
        game.Step(1);
        Assert.Equal("icon_spell_petrify", Floating());
        Tap("CraftingRoomPanel/Tabs/Tab[2]");
        Assert.Equal("icon_powerUp_300", Floating());
        Tap("CraftingRoomPanel/Tabs/Tab[0]");
        Assert.Null(Floating());

        game.Do(() => Resolve<ICraftingService>().StartCrafting(Resolve<IGameDefinitionDataProvider>().Get<SpellDefinition>("spell_petrify"), 1));
        game.Step(1);
        Assert.Equal("icon_spell_petrify", Floating());

        // The trophies just unlock the spell's recipe, which shows the crafted amount.
        game.UtcNow += TimeSpan.FromMinutes(15);
        game.Step(1);
        Tap("CraftingRoomPanel/CraftingCollect");
        Assert.Equal("1", Find("CraftingRoomPanel/spell_petrify/Amount/Text")?.Get<Text>()!.Content);
        Tap("CraftingRoomPanel/spell_petrify");
        Assert.NotNull(Find("CraftingRecipePopup"));

        static string? Floating() => Find("CraftingRoomPanel/Brewing/Flask")?.Get<Image>()!.Sprite!.Name;
    }

    [Fact]
    public void The_back_button_does_not_cover_the_buttons_of_a_tapped_spell()
    {
        Start("archer:1", gold: 0, cards: 0);
        game.Do(() => Resolve<IResourceService>().ModifyResource("trophies", 1350));
        game.Do(() => Resolve<IUiService>().Open(new CraftingRoomData(CraftingRoomPresenter.Tab.SpellSelection)));
        game.Step(1);
        Tap("CraftingRoomPanel/spell_secondChance");
        game.Touch.Tap(game.Touch.PointOf("CraftingRoomPanel/Foldout/Info") - new Vector2(100, 0));
        game.Step(1);
        Assert.NotNull(Find("SpellInfoPopup"));
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(0.1f, false)]
    public void A_locked_power_up_does_not_open_its_popup_after_the_player_has_left(float secondsUntilHeLeaves, bool opens)
    {
        Start("archer:1", gold: 0, cards: 0);
        game.Do(() => Resolve<IUiService>().Open(new CraftingRoomData(CraftingRoomPresenter.Tab.PowerUps)));
        game.Step(1);
        List<PowerUpItemView> dishes = [];
        Components.First<PowerUpsTabPresenter>()!.FindAll(dishes);
        var lid = dishes.First(dish => !dish.Unlocked);
        Tap($"CraftingRoomPanel/{lid.Owner.Name}", secondsUntilHeLeaves);
        game.Do(() => Resolve<IUiService>().CloseUi(UiViews.Catalogue.CraftingRoomPanel));
        game.Step(1);
        Assert.Equal(opens, Find("PowerupInfoPopup") is not null);
    }

    [Fact]
    public void Repeated_taps_pay_for_one_upgrade()
    {
        Start("archer:1", gold: 500, cards: 100);
        OpenPage("archer");

        game.Touch.Tap("UnitInfoPopup/Buttons/Upgrade");
        for (int i = 0; i < 6; i++)
        {
            game.Do(() => Find("UnitInfoPopup/Buttons/Upgrade")?.Get<GenericActionButton>()?.OnPointerClick(new PointerEvent()));
            game.Step(0.02f);
        }

        game.Step(1);
        Assert.Equal((2, 450L, 96L), (Resolve<IUnitsDataProvider>().GetUnit("unit_archer")!.Level, Amount("gold"), Amount("unit_archer")));
        Assert.Equal("Lv. 2", TextOf("UnitInfoPopup/Tile/Level"));

        // The first tap skips the animation and its rising notes, the second closes the popup.
        Tap("UnitUpgradedPopup");
        List<AudioSource> sources = [];
        Components.All(sources);
        Assert.Single(sources, source => source is { Loop: false, IsPlaying: true });
        Assert.Equal("Lv. 2", TextOf("UnitUpgradedPopup/Level"));
        Tap("UnitUpgradedPopup");
        Assert.Null(Scenes.FindActive("UnitUpgradedPopup"));
        Tap("UnitInfoPopup/Buttons/Upgrade");
        Assert.Equal(3, Resolve<IUnitsDataProvider>().GetUnit("unit_archer")!.Level);
        Assert.Silent(game.Errors);
    }

    [Theory]
    [InlineData(49, 4, "1 Gold missing")]
    [InlineData(50, 3, "1 Card missing")]
    [InlineData(0, 0, "50 Gold and 4 Cards missing")]
    public void Missing_gold_or_cards_prevent_an_upgrade_and_are_named(long gold, int cards, string answer)
    {
        Start("archer:1", gold, cards);
        var texts = new List<string>();
        Resolve<IMessageHubService>().Subscribe<FloatingTextMessages.SpawnFloatingTextMessage>(message => texts.Add(message.Text), this);
        OpenPage("archer");

        Tap("UnitInfoPopup/Buttons/Upgrade");

        Assert.Equal([answer], texts, StringComparer.OrdinalIgnoreCase);
        Assert.Equal((1, gold, (long)cards), (Resolve<IUnitsDataProvider>().GetUnit("unit_archer")!.Level, Amount("gold"), Amount("unit_archer")));
    }

    [Fact]
    public void A_hero_replaces_the_one_in_the_chosen_deck_slot()
    {
        Start("archer:1 sentry:1 frost:1 hunter:1 vampire:1 chemist:1", gold: 0, cards: 4);
        Tap("BattleTabPanel/Training");
        Assert.NotNull(Find("TrainingRoomPanel/Content/unit_archer/Upgrade"));

        // A hero that is already in the deck can't be placed again.
        Tap("TrainingRoomPanel/Content/unit_archer");
        Tap("TrainingRoomPanel/Selected/Select");
        Assert.Null(Find("TrainingRoomPanel/Replace"));

        Tap("TrainingRoomPanel/Content/unit_chemist");
        Tap("TrainingRoomPanel/Selected/Select");
        Tap("TrainingRoomPanel/Seat3");

        Assert.Equal("archer sentry chemist hunter vampire", Deck);
        Assert.NotNull(Find("TrainingRoomPanel/Content/unit_frost"));
        Assert.Silent(game.Errors);
    }

    /// <summary>The first upgrade's tutorial points at the archer, and nothing can be scrolled meanwhile.</summary>
    [Fact]
    public void The_training_room_opens_at_the_top_of_its_list()
    {
        const string Archer = "TrainingRoomPanel/Content/unit_archer";

        Start("archer:1", gold: 0, cards: 4);
        Tap("BattleTabPanel/Training");
        var place = game.Touch.PointOf(Archer);
        game.Touch.Drag(place, place + new Vector2(0, 500));
        game.Step(1);
        Assert.NotEqual(place, game.Touch.PointOf(Archer, mayBeCovered: true));

        Tap("TrainingRoomPanel/Back");
        Tap("BattleTabPanel/Training");
        Assert.Equal(place, game.Touch.PointOf(Archer));
    }

    [Fact]
    public void Every_hero_of_a_full_collection_can_be_selected_for_the_deck()
    {
        Start("archer:1", gold: 0, cards: 0);
        var heroes = Resolve<IGameDefinitionDataProvider>().GetAll<UnitDefinition>().Where(unit => unit.UnitId != "unit_archer").ToList();
        game.Do(() => heroes.ForEach(hero => Resolve<IUnitsService>().AddOrUpdateUnit(hero, 1)));
        Tap("BattleTabPanel/Training");
        var list = Find("TrainingRoomPanel/List")!.Get<ScrollRectWithFocus>()!;
        foreach (var hero in heroes)
        {
            game.Do(() => list.FocusOnTransform(Find($"TrainingRoomPanel/Content/{hero.UnitId}")!.Get<RectTransform>()!, 0, 200));
            game.Step(1);
            Tap($"TrainingRoomPanel/Content/{hero.UnitId}");
            Tap("TrainingRoomPanel/Selected/Select");
            Tap("TrainingRoomPanel/Replace/Cancel");
        }
    }

    [Fact]
    public void The_menu_of_the_last_tile_in_a_row_stays_visible_when_the_window_gets_narrower()
    {
        Start("archer:1 sentry:1 frost:1 hunter:1 vampire:1", gold: 0, cards: 0);
        game.Do(() => Resolve<IGameDefinitionDataProvider>().GetAll<SpellDefinition>().ToList().ForEach(spell => Resolve<ISpellService>().ChangeAmount(spell, 1)));
        Tap("BattleTabPanel/Training");
        Narrow("TrainingRoomPanel", "Available", lastInRow: 4, "Selected");
        game.Do(() => Resolve<IUiService>().Open(new CraftingRoomData(CraftingRoomPresenter.Tab.SpellSelection)));
        game.Step(1);
        Narrow("CraftingRoomPanel", "Spells", lastInRow: 2, "Foldout");

        void Narrow(string room, string tiles, int lastInRow, string foldout)
        {
            Screen.Set(1440, 1920);
            game.Step(1);
            Tap($"{room}/{Find($"{room}/{tiles}")!.Transform.GetChild(lastInRow).Owner.Name}");
            Screen.Set(1080, 1920);
            game.Step(1);
            Assert.Equal(RectVisibility.Inside, Find($"{room}/{foldout}")!.Rect!.IsVisibleInRect(Find(room)!.Rect!));
        }
    }

    [Fact]
    public void An_undiscovered_hero_stays_dark_when_its_button_is_enabled_again()
    {
        Start("archer:1", gold: 0, cards: 0);
        Tap("BattleTabPanel/Training");
        var tile = Find("TrainingRoomPanel/Content/unit_priestess")!;
        var picture = Find("TrainingRoomPanel/Content/unit_priestess/Locked/Icon")!.Get<Image>()!;
        var dark = picture.Color;

        tile.Get<DefaultButton>()!.SetInteractable(true, desaturateOnDisable: true);
        Assert.Equal(dark, picture.Color);
        tile.Get<DefaultButton>()!.SetInteractable(false, desaturateOnDisable: true);
        tile.Get<DefaultButton>()!.SetInteractable(true, desaturateOnDisable: true);
        Assert.Equal(dark, picture.Color);
        Assert.NotEqual(Color.White, dark);
    }

    [Fact]
    public void Upgrades_deck_and_spells_apply_to_the_next_PvP_battle()
    {
        Start("archer:1 sentry:1 frost:1 hunter:1 vampire:1 chemist:1", gold: 500, cards: 10);
        game.Do(() => Resolve<ISpellService>().ChangeAmount(Resolve<IGameDefinitionDataProvider>().Get<SpellDefinition>("spell_miniBoss"), 2));

        Tap("BattleTabPanel/Training");
        Tap("TrainingRoomPanel/Content/unit_chemist");
        Tap("TrainingRoomPanel/Selected/Upgrade");
        Tap("UnitInfoPopup/Buttons/Upgrade");
        Tap("UnitUpgradedPopup");
        Tap("UnitUpgradedPopup");
        Tap("UnitInfoPopup/Close");
        Tap("TrainingRoomPanel/Content/unit_chemist");
        Tap("TrainingRoomPanel/Selected/Select");
        Tap("TrainingRoomPanel/Seat1");
        Tap("TrainingRoomPanel/Back");

        game.Do(() => Resolve<IResourceService>().ModifyResource("trophies", 110));
        game.Do(() => Resolve<IUiService>().Open(new CraftingRoomData(CraftingRoomPresenter.Tab.SpellSelection)));
        game.Step(1);
        Tap("CraftingRoomPanel/spell_miniBoss");
        Tap("CraftingRoomPanel/Foldout/Select");
        Tap("CraftingRoomPanel/Slot2");
        Tap("CraftingRoomPanel/Back");

        Tap("BattleTabPanel/PlayButton");
        game.RunUntil(() => Scenes.Active.Name == "BattleContextScene" && Scenes.FindActive("BattleHudPanel") is not null, maxSeconds: 60);

        var player = Resolve<IMatchService>().GetContext().OwnPlayer;
        Assert.Equal(
            "unit_chemist 2, unit_sentry 1, unit_frost 1, unit_hunter 1, unit_vampire 1",
            string.Join(", ", player.Deck.Select(card => $"{card.DefinitionId} {card.CardLevel}")));
        Assert.Equal(("spell_miniBoss", 2L), player.InitialSpellData.Select(spell => (spell.SpellDefinitionId, spell.Amount)).Single());
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void The_back_key_closes_open_menus_before_it_leaves_the_room()
    {
        Start("archer:1 sentry:1 frost:1 hunter:1 vampire:1 chemist:1", gold: 500, cards: 10);
        game.Do(() => Resolve<ISpellService>().ChangeAmount(Resolve<IGameDefinitionDataProvider>().Get<SpellDefinition>("spell_miniBoss"), 2));
        Tap("BattleTabPanel/Training");
        GoBackFrom("TrainingRoomPanel", "Content/unit_chemist", "Selected/Select", "Replace/Cancel");

        game.Do(() => Resolve<IUiService>().Open(new CraftingRoomData(CraftingRoomPresenter.Tab.SpellSelection)));
        game.Step(1);
        GoBackFrom("CraftingRoomPanel", "spell_miniBoss", "Foldout/Select", "Equip/Cancel");

        void GoBackFrom(string room, string tile, string select, string cancel)
        {
            Tap($"{room}/{tile}");
            GoBack();
            Assert.Null(Find($"{room}/{select}"));

            Tap($"{room}/{tile}");
            Tap($"{room}/{select}");
            Assert.NotNull(Find($"{room}/{cancel}"));
            GoBack();
            Assert.Null(Find($"{room}/{cancel}"));

            Assert.NotNull(Find(room));
            GoBack();
            Assert.Null(Find(room));
        }

        void GoBack()
        {
            game.Touch.Back();
            game.Step(1);
        }
    }

    [Fact]
    public void New_heroes_have_a_badge_until_their_info_popup_was_opened()
    {
        Start("archer:1", gold: 100, cards: 10);
        game.Do(() => Resolve<IResourceService>().ModifyResource("unit_frost", 1));
        game.Do(() => Resolve<IResourceService>().ModifyResource("unit_hunter", 1));
        Tap("BattleTabPanel/Training");
        Assert.Equal("unit_frost unit_hunter", News());
        Assert.Equal(2, Resolve<IStatusIndicatorDataProvider>().CountUpdates(IndicatorContext.NewUnits));

        Tap("TrainingRoomPanel/Content/unit_hunter");
        Tap("TrainingRoomPanel/Selected/Info");
        Tap("UnitInfoPopup/Close");
        Assert.Equal("unit_frost", News());

        // An upgrade rebuilds all tiles.
        game.Do(() => Resolve<IUnitsService>().UpgradeUnit(Unit("archer")));
        Assert.Equal("unit_frost", News());

        static string News() => string.Join(' ', Resolve<IUnitsDataProvider>().GetUnitsInInventory().Select(unit => unit.Definition.UnitId)
            .Where(id => Find($"TrainingRoomPanel/Content/{id}/New") is not null).Order(StringComparer.Ordinal));
    }

    [Fact]
    public void Swipes_across_a_button_of_the_info_popup_only_turn_the_page()
    {
        Start("archer:1 frost:1 hunter:1", gold: 0, cards: 0);
        Tap("BattleTabPanel/Training");
        Tap("TrainingRoomPanel/Content/unit_hunter");
        Tap("TrainingRoomPanel/Selected/Info");
        // The header is a button that shows the hero's reveal.
        game.Touch.Drag("UnitInfoPopup/Hero", "UnitInfoPopup/Tile", 0.15f);
        game.Step(1);
        Assert.Null(Find("UnitRevealPopup"));
        Assert.NotEqual(Unit("hunter").GetLocalizedName(), TextOf("UnitInfoPopup/Name"));

        // Shorter movements are taps of an unsteady finger.
        var header = game.Touch.PointOf("UnitInfoPopup/Hero");
        game.Touch.Drag(header, header + new Vector2(40, 0), 0.15f);
        game.Step(1);
        Assert.NotNull(Find("UnitRevealPopup"));
    }
}
