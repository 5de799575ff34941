using Quorvel.Announcements;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Records;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.Online;

/// <summary>Asks players once how they like the game, and rewards their answer.</summary>
public sealed class RetentionTestImplementation(
    IPlayersDataProvider players,
    IDateTimeProvider clock,
    IResourceService resources,
    NakamaGateway gateway,
    ITutorialDataProvider tutorials,
    IMessageHubService messageHub,
    IGameDefinitionDataProvider definitions,
    IUiRegistry registry,
    IArenaLadderDataProvider arenaLadder,
    IPveLadderDataProvider pveLadder) : IInitializable, IDisposable
{
    public const string RPC_SURVEY_SEEN = "retention_survey_seen", RPC_GRANT_REWARD = "retention_grant_reward";

    const long Reward = 100;

    /// <summary>The survey asks whether players want to go on playing, which they can't know on their first day.</summary>
    static readonly TimeSpan surveyWaitTime = TimeSpan.FromHours(24);

    bool surveyRewardGranted, surveyPaused;

    public bool HasSeenSurveyPopup { get; private set; }

    /// <summary>Empty, as there is no survey at present.</summary>
    public static string GetSurveyURL() => "";

    public void Initialize()
    {
        gateway.RegisterRpc(typeof(MarkSurveySeenRequest), RPC_SURVEY_SEEN);
        gateway.RegisterRpc(typeof(GrantSurveyRewardRequest), RPC_GRANT_REWARD);
        messageHub.Subscribe<RetentionTestMessages.PauseSurvey>(message => surveyPaused = message.IsPaused, this);
    }

    public void Dispose() => messageHub.UnsubscribeAll(this);

    public bool ShouldShowSurveyButton()
    {
        if (surveyPaused || surveyRewardGranted || tutorials.IsTutorialRunning() || registry.IsUiOpen(UiViews.Catalogue.QuickUnitSwapPopup)
            || players.GetOwnPlayer().RegistrationDate + surveyWaitTime >= clock.UtcNow)
            return false;
        var needs = definitions.Get<GlobalConstantsDefinition>("survey");
        return arenaLadder.GetLadderProgress().MaxProgress >= needs.GetValue("trophyRequirement")
            || pveLadder.GetLadderProgress().MaxProgress >= needs.GetValue("pveTokenRequirement");
    }

    public void UpdateRetentionTestInfo(bool surveyPopupSeen, bool surveyRewardGranted)
    {
        (HasSeenSurveyPopup, this.surveyRewardGranted) = (surveyPopupSeen, surveyRewardGranted);
        messageHub.Publish(new RetentionTestMessages.SurveyRewardStateChanged(surveyRewardGranted));
    }

    public void MarkSurveySeen()
    {
        if (HasSeenSurveyPopup)
            return;
        HasSeenSurveyPopup = true;
        gateway.SendMessage(new MarkSurveySeenRequest());
    }

    public void GrantSurveyReward(FlyingResourceOrigin origin)
    {
        if (!ShouldShowSurveyButton())
        {
            CoreLogger.Warning(LoggerGame.Game_Error, "Can't grant survey reward.");
            return;
        }

        gateway.SendMessage(new GrantSurveyRewardRequest());
        resources.ModifyResource(ResourceIds.Premium, Reward, origin: origin);
        UpdateRetentionTestInfo(surveyPopupSeen: true, surveyRewardGranted: true);
    }
}

public sealed class MarkSurveySeenRequest : NakamaMessage;

public sealed class GrantSurveyRewardRequest : NakamaMessage;

sealed class RetentionTestProtoHandler(RetentionTestImplementation survey) : BaseProtoHandler<RetentionTestInfoDto>
{
    protected override void Handle(RetentionTestInfoDto info, bool isSocketPush) =>
        survey.UpdateRetentionTestInfo(info.SurveySeen, info.SurveyRewardReceived);
}
