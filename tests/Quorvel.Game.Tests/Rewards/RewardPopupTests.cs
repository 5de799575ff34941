using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Rewards;
using Quorvel.Ui;

namespace Quorvel.Tests.Rewards;

public sealed class RewardPopupTests
{
    [Fact]
    public void A_short_list_after_a_long_one_has_a_short_window()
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
    public void What_opens_in_the_castle_is_called_out_over_its_card()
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
