using System.Numerics;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Decks;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Simulation;
using Quorvel.Tests.Battle;

namespace Quorvel.Tests.Battle;

/// <summary>Tests the views of monsters, units and spells in whole battles.</summary>
public sealed class BattlefieldTests : IDisposable
{
    readonly BattleGame game = new();

    public BattlefieldTests() => game.BeginBattle();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Hits_show_their_damage_and_the_remaining_health_also_after_a_retry()
    {
        // The first attempt lasts longer than the second, so a view that remembers its ticks would show nothing for a while.
        WatchHits(seconds: 60);
        game.TryAgain();
        WatchHits(seconds: 15);
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void Damage_numbers_of_simultaneous_hits_do_not_overlap()
    {
        const int Hits = 6;

        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.RunUntilPlayPhase();
        var boss = game.AddPest("monster_bossMadLarva", position: 0.1f);
        game.Host.Frame();
        for (var hit = 0; hit < Hits; hit++)
            boss.AddModifier(new DamageValueModifier(game.Frame.Tick, EntityId.Invalid, ModifierTag.Damage, 18, isCritical: false, DamageType.Regular));
        game.Host.Frame(0.1f);

        // Relative to the boss, which is still growing out of its burrow.
        var places = All<DamageNumber>().Select(number => number.Transform.LocalPosition).ToList();
        Assert.Equal(Hits, places.Count);
        foreach (var (i, one) in places.Index())
        {
            foreach (var other in places.Skip(i + 1))
                Assert.True(MathF.Abs(one.X - other.X) > 0.3f || MathF.Abs(one.Y - other.Y) > 0.2f, $"{one} overlaps {other}");
        }
    }

    [Fact]
    public void Both_boards_of_a_duel_have_the_same_positions()
    {
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvPMatchConfig"));
        var boards = game.Get<IPositionProvider>();
        for (var share = Fix64.Zero; share <= Fix64.One; share += (Fix64)0.001f)
            Assert.Equal(boards.GetPathWorldPosition(share, game.Own, 0), boards.GetPathWorldPosition(share, MatchPlayer.BotPlayerId, 0));
        foreach (var slot in boards.GetUnitPositions(game.Own))
            Assert.Equal(boards.GetUnitWorldPosition(slot, game.Own), boards.GetUnitWorldPosition(slot, MatchPlayer.BotPlayerId));
    }

    [Theory]
    [InlineData("monster_maggotRegular")]
    [InlineData("monster_bossMadLarva")]
    public void The_bell_of_a_stun_swings_above_the_head(string id)
    {
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvPMatchConfig"));
        game.RunUntilPlayPhase();
        var monster = game.AddPest(id, position: 0.1f);
        monster.AddVisualEffect(new VisualEffect("vfx_bell", false, default, default, default, null));
        game.Host.Frame(0.1f);
        Assert.True(Scenes.FindActive("vfx_bell/Fig/bell")!.Transform.Position.Y > Scenes.FindActive($"{id}/Look/Fig/head/feelers")!.Transform.Position.Y);
    }

    [Fact]
    public void Monsters_lower_on_the_screen_are_drawn_in_front()
    {
        var pairs = 0;
        for (var i = 0; i < 300; i++)
        {
            game.Host.Frame(0.1f);
            var views = All<MonsterView>().OrderByDescending(view => view.Transform.Position.Y).ToList();
            foreach (var (behind, before) in views.Zip(views.Skip(1)))
            {
                Assert.True(Orders(behind).Max() < Orders(before).Min());
                pairs++;
            }
        }

        Assert.True(pairs > 100);

        static IEnumerable<int> Orders(MonsterView view) => view.CurrentVisualization!.Renderers.Select(renderer => renderer.SortingOrder);
    }

    [Fact]
    public void Reused_monster_views_face_forwards_again()
    {
        // The path starts upwards, so walking doesn't turn them round.
        var seen = 0;
        for (var i = 0; i < 40; i++)
        {
            game.Host.Step(0.5f);
            foreach (var pest in All<MonsterView>().Where(pest => pest.PathPosition < 0.1f))
            {
                Assert.True(pest.CurrentVisualization!.Transform.LocalScale.X > 0);
                pest.Transform.Position -= Vector3.UnitX;
                pest.UpdateFacingDirection();
                seen++;
            }

            Engine.Components.First<MonsterPresenter>()!.DestroyAllViews();
        }

        Assert.True(seen > 20);
    }

    [Fact]
    public void Every_unit_in_a_duel_has_one_view_with_its_position_rank_and_look()
    {
        game.GoToMainMenu();
        var definitions = game.Get<IGameDefinitionDataProvider>();
        string[] deck = ["unit_priestess", "unit_banner", "unit_lightningMage", "unit_stickySituation", "unit_vampire"];
        var units = deck.Select(definitions.Get<UnitDefinition>).ToList();
        units.ForEach(unit => game.Get<IUnitsService>().AddOrUpdateUnit(unit, level: 5));
        game.Get<IDeckService>().UpdateCompleteDeck(new DeckVO(units));
        game.EnterBattle(game.Load("PvPMatchConfig"));

        var player = SimplePlayer.Practised(seed: 3);
        var framesOfFault = 0;
        while (game.Result is null)
        {
            player.Play(game);
            game.Host.Frame(0.1f);

            // A unit that changes on the board gets its new view in the next frame.
            framesOfFault = FindFaultOfHeroes() is null ? 0 : framesOfFault + 1;
            Assert.True(framesOfFault < 3, FindFaultOfHeroes());
        }

        Assert.True(game.Frame.State.GetCurrentWave() > 1);
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void Merging_priestesses_shows_no_mana_as_it_pays_none()
    {
        BeginWithTwo("unit_priestess");
        var units = game.Frame.State.Units.ToList();
        var mana = game.Mana;
        game.Get<IMatchService>().MergeUnits(game.Own, units[0].EntityId, units[0].Position, units[1].EntityId, units[1].Position, game.Frame.Tick);
        game.Host.Step(0.2f);
        Assert.Equal(2, Assert.Single(game.Frame.State.Units).MergeRank);
        Assert.Equal(mana, game.Mana);
        Assert.Null(Scenes.FindActive("vfx_unit_priestess_mana_gain"));
    }

    [Fact]
    public void The_lightning_mage_is_heard_when_her_lightning_strikes()
    {
        BeginWithTwo("unit_lightningMage");
        game.Host.RunUntil(
            () => AudioSystem.Heard.Any(sound => sound.Clip.StartsWith("Battle_Unit_LightningMage_Attack", StringComparison.Ordinal)), maxSeconds: 30);
        Assert.NotNull(Scenes.FindActive("vfx_unit_lightningMage_shock"));
    }

    [Fact]
    public void All_In_restores_the_UI_however_it_ends_and_works_for_the_opponent()
    {
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvPMatchConfig"));
        var isUiVisible = true;
        var hub = game.Get<IMessageHubService>();
        hub.Subscribe<BattleMessages.ToggleBattleUIVisibilityMessage>(message => isUiVisible = message.IsVisible, this);

        foreach (var isInterrupted in new[] { false, true })
        {
            hub.Publish(new SimulationMessages.TriggerSpellAnimationMessage(game.Own, "spell_allIn", EntityId.Invalid));
            game.Host.RunUntil(() => !isUiVisible, maxSeconds: 1);
            var stage = All<AllInSpellUnitPresenter>().Single();
            Assert.NotNull(stage.Find<UnitView>());
            if (isInterrupted)
                stage.Owner.SetActive(false);
            game.Host.RunUntil(() => isUiVisible, maxSeconds: isInterrupted ? 0.1f : 3);
        }

        hub.Publish(new SimulationMessages.TriggerSpellAnimationMessage(MatchPlayer.BotPlayerId, "spell_allIn", EntityId.Invalid));
        game.Host.Step(1);
        Assert.NotNull(All<AllInSpellUnitPresenter>().Single().Find<UnitView>());
        Assert.Silent(game.Errors);
    }

    /// <summary>Begins a battle against monsters with two heroes of the same kind.</summary>
    void BeginWithTwo(string heroes)
    {
        game.GoToMainMenu();
        var hero = game.Get<IGameDefinitionDataProvider>().Get<UnitDefinition>(heroes);
        game.Get<IUnitsService>().AddOrUpdateUnit(hero, level: 1);
        game.Get<IDeckService>().UpdateCompleteDeck(new DeckVO([hero]));
        game.EnterBattle(game.Load("PvELevel06MatchConfig"));
        game.RunUntilPlayPhase();
        game.GiveMana(100);
        for (int i = 0; i < 2; i++)
        {
            var slot = game.Get<IBattleSimulationDataProvider>().GetFreeUnitPositions(game.Frame.State, game.Own)[0];
            game.Get<IMatchService>().SpawnUnit(game.Own, heroes, game.Frame.Tick, slot, unitIndex: 0);
            game.Host.Step(0.2f);
        }
    }

    string? FindFaultOfHeroes()
    {
        var board = Engine.Components.First<UnitPresenter>()!;
        var places = game.Get<IVisualizationPositionProvider>();
        var heroes = game.Frame.State.Units;
        foreach (var hero in heroes)
        {
            var look = hero.HasModifier(ModifierTag.Ascended2) ? "ascended2" : hero.HasModifier(ModifierTag.Ascended1) ? "ascended" : "default";
            if (board.GetUnitView(hero.OwnerId, hero.Position) is not { } view
                || view != board.GetView(hero.EntityId)
                || view.MergeRank != hero.MergeRank
                || view.Position != places.GetUnitWorldPosition(hero.Position, hero.OwnerId == game.Own)
                || view.VisualizationViews.Single(each => each.Owner.ActiveInHierarchy) != view.Dictionary[look])
            {
                return $"{hero.DefinitionId} of {hero.OwnerId} on {hero.Position}";
            }
        }

        var seen = All<UnitView>().Count;
        return seen == heroes.Count ? null : $"{seen} are seen, {heroes.Count} are there";
    }

    /// <summary>Places a unit, and compares what is shown with the simulation in every frame.</summary>
    void WatchHits(float seconds)
    {
        game.RunUntilPlayPhase();
        game.Host.Touch.Drag("BattleHudPanel/Card1", "Own/UnitSlot0x0", 0.2f);
        var (numbers, hurt) = (0, 0);
        for (var time = 0f; time < seconds; time += 0.1f)
        {
            game.Host.Frame(0.1f);
            numbers += All<DamageNumber>().Count;
            var presenter = Engine.Components.First<MonsterPresenter>()!;
            Assert.All(All<MonsterView>().Where(view => presenter.GetView(view.EntityId) != view), gone => Assert.False(gone.HealthText.Owner.ActiveSelf));
            foreach (var monster in game.Frame.State.Monsters)
            {
                var health = (HealthComponent)monster.Health;
                if (presenter.GetView(monster.EntityId) is not { } view)
                    continue;
                var isShown = health.HasTakenDamage && health.Value >= 1;
                Assert.Equal(isShown, view.HealthText.Owner.ActiveSelf);
                if (!isShown)
                    continue;
                Assert.Equal(NumberLocalization.ToSimpleValue((int)health.Value), view.HealthText.Content);
                hurt++;
            }
        }

        Assert.True(numbers > 10 && hurt > 10, $"{numbers} numbers and {hurt} hurt pests were seen.");
    }

    static List<T> All<T>() where T : Component
    {
        var all = new List<T>();
        Engine.Components.All(all);
        return all;
    }
}
