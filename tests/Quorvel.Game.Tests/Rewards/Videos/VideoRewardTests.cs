using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Videos;

namespace Quorvel.Tests.Videos;

public sealed class VideoRewardTests : MainScene
{
    const string Placement = "BattleWin";

    static VideoRewardService Videos => Resolve<VideoRewardService>();

    [Fact]
    public void A_watched_video_pays_once_up_to_the_daily_limit()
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
    public void An_expiry_date_far_in_the_future_is_reset()
    {
        var tracker = Videos.GetOrNewPlacementTracker(Placement);
        int perDay = tracker.RewardsRemaining;
        tracker.RewardsClaimed = perDay;
        Assert.Equal(0, Videos.GetOrNewPlacementTracker(Placement).RewardsRemaining);

        tracker.ExpirationDate = tracker.ExpirationDate.AddDays(400);
        Assert.Equal(perDay, Videos.GetOrNewPlacementTracker(Placement).RewardsRemaining);
    }

    [Fact]
    public void Aborted_videos_do_not_count()
    {
        Watch(toTheEnd: false);
        Assert.Equal(0, Videos.GetPlacementTracker(Placement)!.RewardsClaimed);
    }

    [Fact]
    public void Video_arrives_even_if_the_clock_is_set_back()
    {
        Game.Do(() => Videos.QueueVideoReward(Placement));
        Game.UtcNow -= TimeSpan.FromHours(2);
        Game.RunUntil(() => Videos.HasDownloadedVideo, maxSeconds: 5);
    }

    [Fact]
    public void The_player_is_told_if_no_video_is_available()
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
