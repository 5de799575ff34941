using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Quests;
using Quorvel.Rewards;
using Quorvel.SceneObjects;
using Quorvel.Ui;

namespace Quorvel.Tests.Rewards;

public sealed class LootBoxTests : IDisposable
{
    readonly HeadlessHost game = GameFiles.EnterMenu();
    int completed;

    public void Dispose() => game.Dispose();

    static string Read(string path) => Scenes.FindActive(path)!.Get<Text>()!.Content;

    void Open(params IReward[] rewards)
    {
        game.Step(1);
        var hub = Scenes.Active.Container!.Resolve<IMessageHubService>();
        hub.Subscribe<RewardMessages.RewardsCollectionCompleted>(_ => completed++, this);
        game.Do(() => hub.Publish(new RewardMessages.ShowLootBoxOpening(SampleRewards.Chest, rewards, "oakChest")));
        game.Step(1);
    }

    /// <summary>The amounts shown on the overview's cards.</summary>
    static IEnumerable<string> Shown()
    {
        List<CollectableView> cards = [];
        Scenes.FindActive("LootBoxOpeningOverviewPanel")!.FindAll(cards);
        return cards.Select(card => card.Look.Amount);
    }

    void Tap(string path)
    {
        game.Touch.Tap(path);
        game.Step(1.5f);
    }

    [Fact]
    public void A_chest_reveals_its_rewards_one_by_one_and_then_shows_all_of_them()
    {
        Open(new ResourceReward(new("gold"), 1250, default), SampleRewards.Gems);

        Assert.Equal("2", Read("LootBoxOpeningPanel/Left/Count"));
        Tap("LootBoxOpeningPanel/Tap");
        Assert.Equal(("1250", "1"), (Read("LootBoxOpeningPanel/Card/Face/Amount"), Read("LootBoxOpeningPanel/Left/Count")));
        Tap("LootBoxOpeningPanel/Tap");
        Assert.Equal("40", Read("LootBoxOpeningPanel/Card/Face/Amount"));
        Assert.Equal(2, AudioSystem.Heard.Count(sound => sound.Clip == "Reward_LootBoxOpening"));
        game.Touch.Tap("LootBoxOpeningPanel/Tap");
        game.RunUntil(() => Scenes.FindActive("LootBoxOpeningPanel") is null, maxSeconds: 2);

        // In the same frame, or the menu behind both would flash.
        Assert.NotNull(Scenes.FindActive("LootBoxOpeningOverviewPanel"));
        game.Step(1.5f);
        Assert.Equal(0, completed);
        Tap("LootBoxOpeningOverviewPanel/Continue");
        Assert.Equal((null, 1), (Scenes.FindActive("LootBoxOpeningOverviewPanel"), completed));
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void Chests_open_one_after_another()
    {
        Open(SampleRewards.Gold);
        Open(SampleRewards.Gems);
        Open(SampleRewards.RareCards);

        foreach (var amount in new[] { "250", "40", "x4" })
        {
            Tap("LootBoxOpeningPanel/Skip");
            Assert.Equal([amount], Shown());
            Tap("LootBoxOpeningOverviewPanel/Continue");
        }

        Assert.Equal((null, null), (Scenes.FindActive("LootBoxOpeningPanel"), Scenes.FindActive("LootBoxOpeningOverviewPanel")));
        Assert.Silent(game.Errors);
    }

    [Theory]
    [InlineData(0, RewardChestAnimation.None, false, 0)]
    [InlineData(0, RewardChestAnimation.DefaultChest, false, 0)]
    [InlineData(1, RewardChestAnimation.None, true, 1)]
    [InlineData(1, RewardChestAnimation.DefaultChest, false, 0)]
    public void The_reward_panel_has_a_header_only_above_the_grid_and_closes_with_one_tap(int count, RewardChestAnimation chest, bool hasHeading, int shown)
    {
        var container = Scenes.Active.Container!;
        var hub = container.Resolve<IMessageHubService>();
        var heard = 0;
        hub.Subscribe<RewardMessages.RewardShown>(_ => heard++, this);
        game.Do(() => container.Resolve<IUiService>().Open(new RewardPanelUiData([.. Enumerable.Repeat(SampleRewards.Gold, count)], chest)));
        game.Step(4);

        Assert.Equal((hasHeading, shown), (Scenes.FindActive("RewardPanel/Ribbon") is not null, heard));
        Tap("RewardPanel/Continue");
        Assert.Null(Scenes.FindActive("RewardPanel"));
    }

    [Fact]
    public void The_reward_panel_hides_the_menu_and_describes_a_tapped_reward_in_front()
    {
        game.Step(1);
        game.Do(() => Scenes.Active.Container!.Resolve<IUiService>().Open(new RewardPanelUiData([SampleRewards.Gold])));
        game.Step(2);
        Assert.False(IsMenuVisible());

        Tap("RewardPanel/Cards/Card");
        Tap("CollectableInfoPopup/Close");
        Tap("RewardPanel/Continue");
        Assert.True(IsMenuVisible());

        static bool IsMenuVisible() => Scenes.FindActive("MainMenuBottomBar")!.Find<UiPresenter>()!.UiLayer!.Visible;
    }

    /// <param name="seconds">The time from a tap on the shaking chest until its first reward appears.</param>
    [Theory]
    [InlineData(1, 0.3f)]
    [InlineData(2, 0.7f)]
    public void A_tap_on_the_reward_panels_chest_opens_it_earlier(int count, float seconds)
    {
        game.Step(1);
        game.Do(() => Scenes.Active.Container!.Resolve<IUiService>().Open(
            new RewardPanelUiData([.. Enumerable.Repeat(SampleRewards.Gold, count)], RewardChestAnimation.DefaultChest)));
        game.RunUntil(() => Scenes.FindActive("RewardPanel") is not null, maxSeconds: 5);
        game.Step(0.3f);
        game.Touch.Tap("RewardPanel/Tap");

        game.Step(seconds - 0.1f);
        Assert.Null(Scenes.FindActive("RewardPanel/Card"));
        game.Step(0.2f);
        Assert.NotNull(Scenes.FindActive("RewardPanel/Card"));
    }

    [Fact]
    public void A_chest_that_is_opened_before_its_figure_has_loaded_opens_its_lid_too()
    {
        game.Step(1);
        game.Do(() => Scenes.Active.Container!.Resolve<IUiService>().Open(new RewardPanelUiData([SampleRewards.Gold], RewardChestAnimation.DefaultChest)));
        game.RunUntil(() => Scenes.FindActive("RewardPanel") is not null, maxSeconds: 5);
        var chest = Scenes.FindActive("RewardPanel")!.Find<LootBoxChestView>()!;
        var figure = chest.Find<AnimatedIconView>(Search.Children)!;

        chest.Init("oakChest");
        Assert.Null(figure.Asset);
        var opening = chest.StartRoutine(chest.Open());
        game.RunUntil(() => !opening.IsRunning, maxSeconds: 5);
        Assert.Equal((int)Animations.AnimatedIconAnimations.Reveal, figure.GetAnimatorControlState());
    }

    [Fact]
    public void Skipping_leads_straight_to_the_overview_which_shows_each_reward_for_a_moment()
    {
        Open(SampleRewards.Gold, SampleRewards.Gems, SampleRewards.RareCards);
        game.Touch.Tap("LootBoxOpeningPanel/Skip");
        game.RunUntil(() => Scenes.FindActive("LootBoxOpeningOverviewPanel") is not null, maxSeconds: 2);

        Assert.Null(Scenes.FindActive("LootBoxOpeningPanel"));
        Assert.Equal(["x4", "250", "40"], Shown());
        game.Step(1.7f);
        Assert.Null(Scenes.FindActive("LootBoxOpeningOverviewPanel/Continue"));
        game.Step(0.2f);
        Assert.NotNull(Scenes.FindActive("LootBoxOpeningOverviewPanel/Continue"));
    }

    [Fact]
    public void A_tap_turns_over_all_cards_of_an_overview_and_cannot_close_it_before_they_are_seen()
    {
        game.Step(1);
        game.Do(() => Scenes.Active.Container!.Resolve<IUiService>().Open(new RewardOverviewUiData([.. Enumerable.Repeat(SampleRewards.Gold, 12)])));
        game.Step(1);
        for (int i = 0; i < 2; i++)
        {
            game.Touch.Tap("LootBoxOpeningOverviewPanel/Tap");
            game.Step(0.1f);
        }

        game.Step(0.2f);
        Tap("LootBoxOpeningOverviewPanel/Continue");
        Assert.Null(Scenes.FindActive("LootBoxOpeningOverviewPanel"));
    }

    [Theory]
    [InlineData(3, 280), InlineData(12, 240), InlineData(40, 120)]
    public void Any_number_of_reward_cards_fits_the_overview_at_a_readable_size(int count, float smallestWidth)
    {
        game.Step(1);
        var ui = Scenes.Active.Container!.Resolve<IUiService>();
        game.Do(() => ui.Open(new RewardOverviewUiData([.. Enumerable.Repeat(SampleRewards.Gold, count)])));
        game.Step(1 + (0.6f * count));

        var grid = Scenes.FindActive("LootBoxOpeningOverviewPanel/Grid")!;
        List<CollectableView> cards = [];
        grid.FindAll(cards);
        Assert.Equal(count, cards.Count);
        Assert.All(
            ["Note", "Continue"],
            text => Assert.False(grid.Rect!.GetWorldRect().Overlaps(Scenes.FindActive($"LootBoxOpeningOverviewPanel/{text}")!.Rect!.GetWorldRect()), text));
        Assert.All(cards, card =>
        {
            var (from, to) = (Place(card.Rect.Rect.Min), Place(card.Rect.Rect.Max));
            Assert.True(to.X - from.X >= smallestWidth - 0.5f, $"{to.X - from.X} wide");
            Assert.InRange(from.X, grid.Rect!.Rect.Min.X - 0.5f, to.X);
            Assert.InRange(to.X, from.X, grid.Rect.Rect.Max.X + 0.5f);
            Assert.InRange(from.Y, grid.Rect.Rect.Min.Y - 0.5f, to.Y);
            Assert.InRange(to.Y, from.Y, grid.Rect.Rect.Max.Y + 0.5f);

            Vector3 Place(Vector2 corner) => grid.Rect!.InverseTransformPoint(card.Rect.TransformPoint(new(corner, 0)));
        });
    }

    [Theory]
    [InlineData(14, true)]
    [InlineData(15, false)]
    public void Cards_show_progress_to_the_next_level_only_if_there_is_one(int level, bool isReady)
    {
        var container = Scenes.Active.Container!;
        var definitions = container.Resolve<IGameDefinitionDataProvider>();
        container.Resolve<IUnitsService>().AddOrUpdateUnit(definitions.Get<UnitDefinition>("unit_archer"), level);
        ResourceReward cards = new(definitions.Get<ResourceDefinition>("unit_archer"), 2000, default);
        game.Do(() => container.Resolve<IRewardService>().GainRewards([cards], null, null));

        Open(cards, SampleRewards.Gold);
        Tap("LootBoxOpeningPanel/Tap");
        game.RunUntil(() => game.Touch.Find("LootBoxOpeningPanel/Unit/Count") is not null, 20);
        Assert.Equal(isReady, game.Touch.Find("LootBoxOpeningPanel/Ready") is not null);
        Assert.Equal(isReady, game.Touch.Find("LootBoxOpeningPanel/Enough") is not null);
        Assert.Equal(isReady, game.Touch.Find("LootBoxOpeningPanel/Unit/Count")!.Get<Text>()!.Content.Contains('/'));
    }

    [Fact]
    public void A_new_hero_is_revealed_once_even_if_a_chest_contains_its_cards_twice()
    {
        var container = Scenes.Active.Container!;
        ResourceReward Cards(long amount) => new(container.Resolve<IGameDefinitionDataProvider>().Get<ResourceDefinition>("unit_poisoner"), amount, default);
        IReward[] basket = [SampleRewards.Gold, Cards(3), Cards(2)];
        game.Do(() => container.Resolve<IRewardService>().GainRewards(basket[1..], null, null));
        int entrances = 0;
        container.Resolve<IUiService>().UiOpened += (view, _) => entrances += view == UiViews.Catalogue.UnitRevealPopup ? 1 : 0;

        Open(basket);
        Tap("LootBoxOpeningPanel/Tap");
        game.RunUntil(() => Scenes.FindActive("UnitRevealPopup") is null && entrances == 1, 20);
        Tap("LootBoxOpeningPanel/Skip");

        Assert.Equal(1, entrances);
        Assert.NotNull(Scenes.FindActive("LootBoxOpeningOverviewPanel"));
    }

    /// <summary>The cards of the second chest arrive before the first one is opened.</summary>
    [Fact]
    public void A_new_hero_is_revealed_even_if_the_next_chest_adds_cards()
    {
        game.Step(1);
        var container = Scenes.Active.Container!;
        int entrances = 0;
        container.Resolve<IUiService>().UiOpened += (view, _) => entrances += view == UiViews.Catalogue.UnitRevealPopup ? 1 : 0;
        ResourceReward cards = new(container.Resolve<IGameDefinitionDataProvider>().Get<ResourceDefinition>("unit_poisoner"), 3, default);
        List<IReward> chest = [new LootContainerReward([cards], new(null, "oakChest", null))];
        game.Do(() =>
        {
            for (int i = 0; i < 2; i++)
                container.Resolve<IMessageHubService>().ShowLootBox(chest, container.Resolve<IRewardService>().GainRewards(chest, null, null));
        });
        game.Step(1);

        for (int opened = 0; opened < 2; opened++)
        {
            Tap("LootBoxOpeningPanel/Skip");
            game.RunUntil(() => Scenes.FindActive("LootBoxOpeningOverviewPanel") is not null, 20);
            // The overview would cut off its closing animation.
            Assert.Null(Scenes.FindActive("UnitRevealPopup"));
            game.RunUntil(() => game.Touch.Find("LootBoxOpeningOverviewPanel/Continue") is not null, 20);
            Tap("LootBoxOpeningOverviewPanel/Continue");
        }
        Assert.Equal(1, entrances);
    }

    [Fact]
    public void A_new_hero_from_a_quest_reward_is_revealed()
    {
        game.Step(1);
        var container = Scenes.Active.Container!;
        List<IReward> cards = [new ResourceReward(container.Resolve<IGameDefinitionDataProvider>().Get<ResourceDefinition>("unit_poisoner"), 3, default)];
        game.Do(() => container.Resolve<IMessageHubService>().ShowLootBox(cards, container.Resolve<IRewardService>().GainRewards(cards, null, null)));
        game.Step(1);
        Assert.NotNull(Scenes.FindActive("UnitRevealPopup"));
    }

    [Fact]
    public void The_back_key_skips_an_opening_but_not_its_overview_and_closing_all_views_opens_none()
    {
        Open(SampleRewards.Gold, SampleRewards.Gems);
        game.Do(Input.Script.Back);
        game.RunUntil(() => Scenes.FindActive("LootBoxOpeningOverviewPanel") is not null, maxSeconds: 2);
        Assert.Null(Scenes.FindActive("LootBoxOpeningPanel"));

        // Pressed again, it turns over the cards, and only then closes the overview.
        game.Do(Input.Script.Back);
        game.Step(1);
        Assert.NotNull(Scenes.FindActive("LootBoxOpeningOverviewPanel/Continue"));
        game.Do(Input.Script.Back);
        game.Step(1);
        Assert.Equal((null, 1), (Scenes.FindActive("LootBoxOpeningOverviewPanel"), completed));

        Open(SampleRewards.Gold, SampleRewards.Gems);
        game.Do(Scenes.Active.Container!.Resolve<IUiService>().CloseAllUi);
        game.Step(1);
        Assert.Null(Scenes.FindActive("LootBoxOpeningOverviewPanel"));
    }
}
