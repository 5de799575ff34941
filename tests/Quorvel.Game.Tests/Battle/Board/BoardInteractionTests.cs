using System.Text.RegularExpressions;
using Quorvel.Battle;
using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.Simulation;
using Quorvel.Tests.Battle;

namespace Quorvel.Tests.Battle;

/// <summary>What fingers do to the board, and what the board shows of it.</summary>
public sealed partial class BoardInteractionTests
{
    const string FirstCard = "BattleHudPanel/Card1";

    [Fact]
    public void Heroes_are_dragged_from_their_card_merged_by_hand_and_sold_and_none_stays_behind()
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
    public void A_slot_for_sale_is_bought_along_with_its_first_hero_or_both_stay_out(int mana, bool isAffordable)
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

        // The price is told to whoever could not pay it.
        Assert.Equal(!isAffordable, Scenes.FindActive("SlotBuffInfo/Bubble") is not null);
    }

    [Fact]
    public void Taps_place_heroes_too_and_a_second_finger_takes_the_first_one_s_hero_away()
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
    public void An_equal_hero_rises_as_long_as_the_finger_holds_one_over_him(string from)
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

        // He goes on breathing, but never as high.
        AssertBreathes(game, equal);
    }

    [Fact]
    public void A_hero_glides_back_to_his_place_also_when_an_equal_one_is_already_held_over_it()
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
    public void What_a_lesson_forbids_counts_for_taps_as_for_drags()
    {
        using var game = new BattleGame();
        game.BeginBattle();
        game.RunUntilPlayPhase();
        game.GiveMana(10_000);
        TapBoth(game, FirstCard, "Own/UnitSlot1x1");

        var restrictions = game.Get<IInputRestrictionService>();
        restrictions.SetUnitMergingEnabled(false);
        TapBoth(game, FirstCard, "Own/UnitSlot1x1");

        // Nor does the hero there promise it.
        HoldFirstCardOver(game, "Own/UnitSlot1x1");
        Assert.Equal(1, FirstHero(game).Transform.LocalScale.X, 0.001f);
        game.Host.Touch.Up(0);
        game.Host.Step(0.6f);
        Assert.Equal(1, Assert.Single(Units(game)).MergeRank);

        // The card was tapped while that was still allowed.
        game.Host.Touch.Tap(FirstCard);
        game.Host.Step(0.3f);
        restrictions.SetUnitSpawningEnabled(false);
        game.Host.Touch.Tap("Own/UnitSlot3x1");
        game.Host.Step(0.6f);
        Assert.Single(Units(game));
    }

    [Fact]
    public void A_hero_whose_mana_was_spent_during_the_drag_stays_out_without_an_error()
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
    public void A_slot_that_is_filled_during_a_drag_goes_dark_with_the_others()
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
    public void Slots_stay_lit_as_long_as_a_tapped_card_waits_for_one()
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
    public void A_tapped_card_still_invites_equal_heroes_after_one_of_them_was_moved()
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
    public void After_a_hero_was_placed_by_taps_his_card_rests_and_slots_are_for_sale_again()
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
    public void A_hero_who_is_dragged_takes_the_place_of_the_one_whose_card_was_tapped()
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
    public void Every_effect_and_every_spell_that_behaviours_name_can_be_seen_in_every_battle()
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

    /// <summary>He could take the unit that is being placed.</summary>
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

    /// <summary>Seen ones: the pool keeps others.</summary>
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
