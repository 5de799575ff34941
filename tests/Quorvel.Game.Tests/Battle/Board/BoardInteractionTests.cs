using System.Text.RegularExpressions;
using Quorvel.Battle;
using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Simulation;
using Quorvel.Tests.Battle;
using Quorvel.Tutorials;

namespace Quorvel.Tests.Battle;

/// <summary>Tests touches on the board, and how it reacts to them.</summary>
public sealed partial class BoardInteractionTests
{
    const string FirstCard = "BattleHudPanel/Card1";

    [Fact]
    public void Units_are_placed_merged_and_sold_without_leaving_views_behind()
    {
        using var game = new BattleGame();
        game.BeginBattle();
        game.RunUntilPlayPhase();
        var board = Engine.Components.First<UnitPresenter>()!;
        game.GiveMana(10_000);

        for (var round = 0; round < 6; round++)
        {
            Drag(game, FirstCard, "Own/UnitSlot0x0");
            Drag(game, FirstCard, "Own/UnitSlot4x2");
            Assert.Equal(2, Units(game).Count);

            Drag(game, "Own/UnitSlot4x2", "Own/UnitSlot0x0");
            var merged = Assert.Single(Units(game));
            Assert.Equal(2, merged.MergeRank);
            Assert.Equal(1, CountHeroes(board));

            var mana = game.Mana;
            game.Host.Touch.Tap("Own/UnitSlot0x0");
            game.Host.Step(0.3f);
            game.Host.Touch.Tap("UnitSell/Sell");
            game.Host.Step(0.6f);
            Assert.Empty(Units(game));
            Assert.True(game.Mana > mana);
            Assert.Equal(0, CountHeroes(board));
        }

        Assert.Silent(game.Errors);
    }

    [Theory]
    [InlineData(70, true)]
    [InlineData(69, false)]
    public void A_unit_and_its_slots_buff_are_bought_together_or_not_at_all(int mana, bool isAffordable)
    {
        using var game = new BattleGame();
        game.BeginBattle();
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvELevel05MatchConfig"));
        game.RunUntilPlayPhase();
        game.GiveMana(mana - (int)game.Mana);

        Drag(game, FirstCard, "Own/UnitSlot2x0");
        Assert.Equal(isAffordable ? 1 : 0, Units(game).Count);
        Assert.Equal(isAffordable ? 0 : mana, game.Mana);

        // The price is only shown if the player couldn't pay it.
        Assert.Equal(!isAffordable, Scenes.FindActive("SlotBuffInfo/Bubble") is not null);
    }

    [Fact]
    public void Taps_place_units_and_a_second_finger_cancels_a_drag()
    {
        using var game = new BattleGame();
        game.BeginBattle();
        game.RunUntilPlayPhase();
        game.GiveMana(10_000);

        TapBoth(game, FirstCard, "Own/UnitSlot1x1");
        TapBoth(game, FirstCard, "Own/UnitSlot1x1");
        Assert.Equal(2, Assert.Single(Units(game)).MergeRank);
        TapBoth(game, FirstCard, "Own/UnitSlot3x1");
        TapBoth(game, FirstCard, "Own/UnitSlot3x1");
        Assert.Equal([2, 2], Units(game).Select(unit => unit.MergeRank));

        var touch = game.Host.Touch;
        var (from, to) = (touch.PointOf("Own/UnitSlot1x1"), touch.PointOf("Own/UnitSlot3x1"));
        var board = Engine.Components.First<UnitPresenter>()!;
        var held = board.GetUnitView(game.Own, Units(game)[0].Position)!;
        var place = held.Position;
        touch.Down(0, from);
        touch.Move(0, to, 0.2f);
        game.Host.Step(0.4f);
        Assert.NotEqual(place, held.Position);
        touch.Down(1, from);
        game.Host.Step(0.3f);
        Assert.Equal(0, (place - held.Position).Length(), 0.001f);
        touch.Up(1);
        touch.Up(0);
        game.Host.Step(0.4f);
        Assert.Equal(2, Units(game).Count);
        Assert.Silent(game.Errors);
    }

    [Theory]
    [InlineData(FirstCard)]
    [InlineData("Own/UnitSlot4x2")]
    public void A_unit_is_enlarged_while_an_equal_one_is_held_over_it(string from)
    {
        using var game = new BattleGame();
        game.BeginBattle();
        game.RunUntilPlayPhase();
        game.GiveMana(10_000);
        Drag(game, FirstCard, "Own/UnitSlot0x0");
        Drag(game, FirstCard, "Own/UnitSlot4x2");
        var equal = FirstHero(game);

        var touch = game.Host.Touch;
        touch.Down(0, touch.PointOf(from));
        foreach (var (place, isOver) in (ReadOnlySpan<(string, bool)>)[("Own/UnitSlot0x0", true), ("Own/UnitSlot2x1", false)])
        {
            touch.Move(0, touch.PointOf(place, mayBeCovered: true), 0.2f);
            game.Host.Step(0.3f);
            Assert.Equal(isOver, equal.Transform.LocalScale.X > 1.15f);
        }

        // Its looping animation continues, but at a smaller scale.
        AssertBreathes(game, equal);
    }

    [Fact]
    public void A_unit_returns_to_its_slot_even_if_an_equal_one_is_held_over_it()
    {
        using var game = new BattleGame();
        game.BeginBattle();
        game.RunUntilPlayPhase();
        game.GiveMana(10_000);
        Drag(game, FirstCard, "Own/UnitSlot0x0");
        Drag(game, FirstCard, "Own/UnitSlot4x2");
        var hero = FirstHero(game);
        var place = hero.Position;

        var touch = game.Host.Touch;
        var (own, other) = (touch.PointOf("Own/UnitSlot0x0"), touch.PointOf("Own/UnitSlot4x2"));
        touch.Drag(own, touch.PointOf("Own/UnitSlot2x1", mayBeCovered: true), 0.2f);
        touch.Down(0, other);
        touch.Move(0, own);
        game.Host.Step(1);
        Assert.Equal(0, (place - hero.Position).Length(), 0.001f);
    }

    [Fact]
    public void Cards_only_react_to_taps_after_the_tutorial_of_the_first_battle()
    {
        using var game = new BattleGame();
        game.BeginBattle();
        game.RunUntilPlayPhase();
        game.Get<ITutorialService>().SetTutorialFinished(TutorialKeys.FirstBattle, isFinished: false);
        TapBoth(game, FirstCard, "Own/UnitSlot1x1");
        Assert.Empty(Units(game));
    }

    [Fact]
    public void Tutorials_restrict_placing_units_and_merging_by_drags()
    {
        using var game = new BattleGame();
        game.BeginBattle();
        game.RunUntilPlayPhase();
        game.GiveMana(10_000);
        TapBoth(game, FirstCard, "Own/UnitSlot1x1");

        var restrictions = game.Get<IInputRestrictionService>();
        restrictions.SetUnitMergingEnabled(false);

        // The unit there doesn't react to the drag either.
        HoldFirstCardOver(game, "Own/UnitSlot1x1");
        Assert.Equal(1, FirstHero(game).Transform.LocalScale.X, 0.001f);
        game.Host.Touch.Up(0);
        game.Host.Step(0.6f);
        Assert.Equal(1, Assert.Single(Units(game)).MergeRank);
        TapBoth(game, FirstCard, "Own/UnitSlot1x1");
        Assert.Equal(2, Assert.Single(Units(game)).MergeRank);

        // The card is tapped while spawning is still enabled.
        game.Host.Touch.Tap(FirstCard);
        game.Host.Step(0.3f);
        restrictions.SetUnitSpawningEnabled(false);
        game.Host.Touch.Tap("Own/UnitSlot3x1");
        game.Host.Step(0.6f);
        Assert.Single(Units(game));
    }

    [Fact]
    public void A_unit_is_not_placed_if_its_mana_is_spent_during_the_drag()
    {
        using var game = new BattleGame();
        game.BeginBattle();
        game.RunUntilPlayPhase();
        HoldFirstCardOver(game, "Own/UnitSlot0x0");
        game.GiveMana(-(int)game.Mana);
        game.Host.Touch.Up(0);
        game.Host.Step(0.5f);

        Assert.Empty(Units(game));
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void A_slot_filled_during_a_drag_loses_its_highlight_with_the_others()
    {
        using var game = new BattleGame();
        game.BeginBattle();
        game.RunUntilPlayPhase();
        HoldFirstCardOver(game, "Own/UnitSlot0x0");
        Assert.True(WidthOfLight(game, "UnitSlot4x2") > 0.5f);

        var last = game.Get<IPositionProvider>().GetUnitPositions(game.Own)[^1];
        game.Get<IMatchService>().SpawnUnit(game.Own, "unit_archer", game.Frame.Tick, last, 0);
        game.Host.Touch.Up(0);
        game.Host.Step(1);
        Assert.Equal(0, WidthOfLight(game, "UnitSlot4x2"));
    }

    [Fact]
    public void Slots_stay_highlighted_while_a_tapped_card_waits_for_one()
    {
        using var game = new BattleGame();
        game.BeginBattle();
        game.RunUntilPlayPhase();
        game.Host.Touch.Tap(FirstCard);
        game.Host.Step(0.3f);

        // Too long for a tap.
        Drag(game, "Own/UnitSlot2x1", "Own/UnitSlot4x2");
        Assert.Empty(Units(game));
        Assert.True(WidthOfLight(game, "UnitSlot4x2") > 0.5f);

        game.Host.Touch.Tap("Own/UnitSlot4x2");
        game.Host.Step(1);
        Assert.Single(Units(game));
        Assert.Equal(0, WidthOfLight(game, "UnitSlot0x0"));
    }

    [Fact]
    public void Possible_partners_of_a_tapped_card_stay_animated_after_they_are_dragged()
    {
        using var game = new BattleGame();
        game.BeginBattle();
        game.RunUntilPlayPhase();
        game.GiveMana(10_000);
        Drag(game, FirstCard, "Own/UnitSlot0x0");
        game.Host.Touch.Tap(FirstCard);
        Drag(game, "Own/UnitSlot0x0", "Own/UnitSlot4x2");
        AssertBreathes(game, FirstHero(game));
    }

    [Fact]
    public void Placing_a_unit_by_taps_stops_its_cards_animation_and_enables_slot_offers()
    {
        using var game = new BattleGame();
        game.BeginBattle();
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvELevel05MatchConfig"));
        game.Host.RunUntil(() => Scenes.FindActive("BattleLoadingScreen") is null, maxSeconds: 5);

        TapBoth(game, FirstCard, "Own/UnitSlot0x0");
        Assert.Single(Units(game));
        Assert.Equal("Still", Scenes.FindActive("Card1")!.Find<Animator>()!.CurrentState!.Name);
        game.Host.Touch.Tap("Own/UnitSlot2x0");
        game.Host.Step(0.6f);
        Assert.NotNull(Scenes.FindActive("Bubble"));
    }

    [Fact]
    public void Dragging_a_card_cancels_the_one_that_was_tapped()
    {
        using var game = new BattleGame();
        game.BeginBattle();
        game.GoToMainMenu();
        game.EnterBattle(game.Load("PvELevel05MatchConfig"));
        game.Host.RunUntil(() => Scenes.FindActive("BattleLoadingScreen") is null, maxSeconds: 5);

        game.Host.Touch.Tap(FirstCard);
        game.Host.Step(0.3f);
        Drag(game, "BattleHudPanel/Card2", "Own/UnitSlot0x0");
        Assert.Equal("Still", Scenes.FindActive("Card1")!.Find<Animator>()!.CurrentState!.Name);
        game.Host.Touch.Tap("Own/UnitSlot1x0");
        game.Host.Step(0.6f);
        Assert.Single(Units(game));
    }

    [Fact]
    public void Effects_and_spells_used_by_behaviours_are_loaded_for_every_battle()
    {
        using var files = new GameFiles();
        var behaviors = string.Concat(Directory.GetFiles(Path.Combine(GameFiles.Assets, "behaviors")).Select(File.ReadAllText));
        var effects = EffectName().Matches(behaviors).Select(match => match.Value).Append("vfx_level_up").Distinct().ToList();
        var spells = SpellAnimation().Matches(behaviors).Select(match => match.Groups[1].Value + "_animation").Distinct().ToList();
        Assert.True(effects.Count > 15 && spells.Count == 5);

        var loaded = AssetSystem.Locate("battle_misc", typeof(SceneObject));
        files.Game.RunUntil(() => loaded.IsDone, 5);
        foreach (var name in effects.Concat(spells))
        {
            Assert.Contains(loaded.Result!, asset => asset.PrimaryAddress.EndsWith($"/{name}.xml", StringComparison.Ordinal));
            var template = AssetSystem.Load<SceneObject>(name);
            files.Game.RunUntil(() => template.IsDone, 5);
            Assert.True(template.Result!.Get<VisualEffectView>() is not null || spells.Contains(name));
        }
    }

    [GeneratedRegex("vfx_[A-Za-z_]+")]
    private static partial Regex EffectName();

    [GeneratedRegex("""TriggerSpellAnimationDefinition, Battle.Model","DefinitionId":"(\w+)""")]
    private static partial Regex SpellAnimation();

    /// <summary>Asserts that the unit plays the looping animation of a possible merge partner.</summary>
    static void AssertBreathes(BattleGame game, UnitView hero)
    {
        var largest = 0f;
        for (var i = 0; i < 20; i++)
        {
            game.Host.Step(0.05f);
            largest = Math.Max(largest, hero.Transform.LocalScale.X);
        }

        Assert.InRange(largest, 1.05f, 1.11f);
    }

    static float WidthOfLight(BattleGame game, string slot) => game.Host.Touch.Find($"Own/{slot}/Light/Picture")!.Transform.LocalScale.X;

    static void HoldFirstCardOver(BattleGame game, string slot)
    {
        var touch = game.Host.Touch;
        touch.Down(0, touch.PointOf(FirstCard));
        touch.Move(0, touch.PointOf(slot, mayBeCovered: true), 0.2f);
        game.Host.Step(0.3f);
    }

    static List<IReadOnlyUnitEntity> Units(BattleGame game) => [.. game.Frame.State.Units];

    static UnitView FirstHero(BattleGame game) => Engine.Components.First<UnitPresenter>()!.GetUnitView(game.Own, Units(game)[0].Position)!;

    /// <summary>Only counts the views on the board, as the pool keeps others.</summary>
    static int CountHeroes(UnitPresenter board)
    {
        var heroes = new List<UnitView>();
        board.FindAll(heroes);
        return heroes.Count;
    }

    static void TapBoth(BattleGame game, string first, string second)
    {
        game.Host.Touch.Tap(first);
        game.Host.Step(0.3f);
        game.Host.Touch.Tap(second);
        game.Host.Step(0.6f);
    }

    static void Drag(BattleGame game, string from, string to)
    {
        game.Host.Touch.Drag(from, to, 0.2f);
        game.Host.Step(0.6f);
    }
}
