using Quorvel.Announcements;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Online;
using Quorvel.Records;

namespace Quorvel.Tests.Online;

public sealed class RetentionTestTests : OnlineGame
{
    [Fact]
    public void Survey_appears_after_a_day_and_enough_progress_and_is_rewarded_once()
    {
        var survey = Resolve<RetentionTestImplementation>();
        var resources = Resolve<IResourceService>();
        var player = Resolve<IPlayersDataProvider>().GetOwnPlayer();
        var now = Resolve<IDateTimeProvider>().UtcNow;
        long Gems() => Resolve<IResourcesDataProvider>().GetResourceAmount(ResourceIds.Premium);

        player.RegistrationDate = now.AddHours(-25);
        Assert.False(survey.ShouldShowSurveyButton());
        resources.ModifyResource(ResourceIds.Trophies, 300);
        Resolve<IGameDefinitionDataProvider>().Get<GlobalConstantsDefinition>("survey")
            .Update([new("trophyRequirement", 300), new("pveTokenRequirement", 100)]);
        Assert.True(survey.ShouldShowSurveyButton());
        Resolve<IMessageHubService>().Publish(new RetentionTestMessages.PauseSurvey(IsPaused: true));
        Assert.False(survey.ShouldShowSurveyButton());
        Resolve<IMessageHubService>().Publish(new RetentionTestMessages.PauseSurvey(IsPaused: false));
        player.RegistrationDate = now.AddHours(-23);
        Assert.False(survey.ShouldShowSurveyButton());

        player.RegistrationDate = now.AddHours(-25);
        long before = Gems();
        survey.GrantSurveyReward(default);
        survey.GrantSurveyReward(default);
        Assert.Equal(before + 100, Gems());

        Take(new RetentionTestInfoDto { SurveySeen = true, SurveyRewardReceived = false });
        Assert.True(survey.ShouldShowSurveyButton());
    }
}
