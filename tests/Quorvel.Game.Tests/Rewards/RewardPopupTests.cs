using System.Numerics;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Rewards;
using Quorvel.Ui;

namespace Quorvel.Tests.Rewards;

public sealed class RewardPopupTests
{
    [Fact]
    public void The_reward_list_shrinks_when_it_shows_fewer_rewards()
    {
        using var game = GameFiles.EnterMenu();
        game.Step(2);
        while (Scenes.FindActive("CollectRewardsPopup") is not null) { game.Touch.Tap("CollectRewardsPopup/Collect"); game.Step(1); }
        var ui = Scenes.Active.Container!.Resolve<IUiService>();
        void Open(int count) =>
            game.Do(() => ui.Open(CollectRewardsPopupUiData.Sample with { Rewards = [.. Enumerable.Repeat(CollectRewardsPopupUiData.Sample.Rewards[0], count)] }));
        float Height()
        {
            var views = new List<ScrollView>();
            Scenes.FindActive("CollectRewardsPopup")!.FindAll(views);
            return views[0].Owner.Rect!.Rect.Height;
        }
        Open(9); Open(1); game.Step(1);
        Assert.Equal(944, Height(), 1f);
        game.Touch.Tap("CollectRewardsPopup/Collect"); game.Step(1);
        Assert.Equal(300, Height(), 1f);
        Assert.Silent(game.Errors);
    }

    [Fact]
    public void Unlocked_features_have_no_card_in_the_list_of_a_chests_contents()
    {
        using var game = GameFiles.EnterMenu();
        game.Step(1);
        var chest = new LootContainerReward([SampleRewards.Gold, SampleRewards.RareCards, new UnlockFeatureReward(UnlockableFeatureConstant.Quests, default)], new(null, "oakChest", null));
        game.Do(() => Scenes.Active.Container!.Resolve<IUiService>().Open(new RewardInfoPopupUiData(chest)));
        game.Step(1);

        List<CollectableView> cards = [];
        Scenes.FindActive("LootContainerInfoPopup")!.FindAll(cards);
        Assert.Equal(["x4", "250"], cards.Select(card => card.Look.Amount));
    }

    [Fact]
    public void The_chances_of_a_chests_random_reward_are_shown_on_request()
    {
        using var game = GameFiles.EnterMenu();
        game.Step(1);
        game.Do(() => Scenes.Active.Container!.Resolve<IUiService>().Open(RewardInfoPopupUiData.Sample));
        game.Step(1);

        Assert.Null(game.Touch.Find("LootContainerInfoPopup/Chances"));
        game.Touch.Tap("LootContainerInfoPopup/Info");
        game.Step(0.1f);
        Assert.NotNull(game.Touch.Find("LootContainerInfoPopup/Chances"));
    }

    [Fact]
    public void A_tap_beside_a_chests_popup_closes_it_unless_its_video_is_still_loading()
    {
        using var game = GameFiles.EnterMenu();
        game.Step(1);
        var isLoaded = false;
        game.Do(() => Scenes.Active.Container!.Resolve<IUiService>().Open(
            new RewardInfoPopupUiData(SampleRewards.Chest) { WatchAdButton = () => { }, IsVideoLoaded = () => isLoaded }));
        game.Step(1);

        TapBeside();
        Assert.NotNull(Scenes.FindActive("LootContainerInfoPopup"));
        isLoaded = true;
        game.Step(0.1f);
        TapBeside();
        Assert.Null(Scenes.FindActive("LootContainerInfoPopup"));

        void TapBeside()
        {
            game.Touch.Tap(new Vector2(10, 10));
            game.Step(1);
        }
    }

    [Fact]
    public void Unlocked_castle_features_are_announced_with_a_headline()
    {
        using var game = GameFiles.EnterMenu();
        game.Step(1);
        var container = Scenes.Active.Container!;
        string Read(IReward reward)
        {
            game.Do(() => container.Resolve<IUiService>().Open(new UnlockCollectablePopupUiData(reward)));
            game.Step(2);
            var headline = Scenes.FindActive("UnlockCollectablePopup/Headline")!.Get<Text>()!.Content;
            game.Touch.Tap("UnlockCollectablePopup/Close");
            game.Step(1);
            return headline;
        }

        foreach (var room in container.Resolve<IGameDefinitionDataProvider>().GetAll<RoomDefinition>())
            Assert.Equal("New room!", Read(new UnlockRoomReward(room, default)));
        Assert.Equal("New quests!", Read(new UnlockQuestTypeReward(QuestsTabType.Daily, default)));
        Assert.Equal("", Read(SampleRewards.Gems));
        Assert.Silent(game.Errors);
    }
}
