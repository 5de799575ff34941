using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Videos;

namespace Quorvel.Tests.Videos;

public sealed class VideoRewardTests : MainScene
{
    const string Placement = "BattleWin";

    static VideoRewardService Videos => Resolve<VideoRewardService>();

    [Fact]
    public void A_film_that_is_watched_to_the_end_pays_once_and_a_few_times_a_day()
    {
        var tracker = Videos.GetOrNewPlacementTracker(Placement);
        int perDay = tracker.RewardsRemaining;
        for (int i = 1; i <= perDay; i++)
        {
            Watch(toTheEnd: true);
            Assert.Equal(i, tracker.RewardsClaimed);
        }
        Game.Do(() => Videos.QueueVideoReward(Placement));
        Assert.False(Videos.IsDownloadingVideo);
    }

    [Fact]
    public void A_clock_that_ran_ahead_costs_no_films()
    {
        var tracker = Videos.GetOrNewPlacementTracker(Placement);
        int perDay = tracker.RewardsRemaining;
        tracker.RewardsClaimed = perDay;
        Assert.Equal(0, Videos.GetOrNewPlacementTracker(Placement).RewardsRemaining);

        tracker.ExpirationDate = tracker.ExpirationDate.AddDays(400);
        Assert.Equal(perDay, Videos.GetOrNewPlacementTracker(Placement).RewardsRemaining);
    }

    [Fact]
    public void Who_stops_in_the_middle_gets_nothing_and_loses_nothing()
    {
        Watch(toTheEnd: false);
        Assert.Equal(0, Videos.GetPlacementTracker(Placement)!.RewardsClaimed);
    }

    [Fact]
    public void Without_any_film_the_player_is_told()
    {
        List<string> told = [];
        Resolve<IMessageHubService>().Subscribe<AlertMessages.ShowInfoMessage>(message => told.Add(message.MessageText), this);
        Resolve<PlaceholderVideoAgent>().IsAvailable = false;
        Game.Do(() => Videos.QueueVideoReward(Placement));
        Game.Step(2);
        Assert.Equal(["No film right now. Try again later."], told);
    }

    void Watch(bool toTheEnd)
    {
        Game.Do(() => Videos.QueueVideoReward(Placement));
        Game.RunUntil(() => Videos.HasDownloadedVideo, maxSeconds: 5);
        Game.Do(() => Videos.StartVideo(Placement));
        Game.RunUntil(() => Scenes.FindActive("VideoClipPanel") is not null, maxSeconds: 5);
        if (!toTheEnd)
            Game.Do(() => Scenes.FindActive("VideoClipPanel")!.Get<VideoClipPanelPresenter>()!.Close());
        Game.RunUntil(() => Scenes.FindActive("VideoClipPanel") is null, maxSeconds: 20);
    }
}
