using System.Collections;
using System.Globalization;
using Quorvel.Core;
using Quorvel.GameStates;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>Determines the opponent. Opponents are created on the device, so this takes no time.</summary>
sealed class BattleFindOpponentState(IMatchService matchService, MatchContextUtils matchContextUtils, BattleInitModel battleInitModel)
    : ALoadingStateChartState
{
    static readonly LocalLogger logger = new(LoggerGame.Game_Battle);

    protected override void OnEntry()
    {
        messageHubService.Subscribe<MatchmakingMessages.MatchmakingSuccessMessage>(message => FinishMatchmaking(message.Match), this);
        messageHubService.Subscribe<MatchmakingMessages.MatchmakingFailedMessage>(_ => FinishMatchmaking(null), this);
    }

    protected override void OnExit()
    {
        base.OnExit();
        messageHubService.UnsubscribeAll(this);
    }

    protected override IEnumerator Load()
    {
        battleInitModel.SetBattleLoading(true);
        var config = battleInitModel.GetConfig();
        logger.Info(string.Create(
            CultureInfo.InvariantCulture,
            $"BattleFindOpponent: Is PvE Battle? {config.IsPveBattle}, PvE-Level: {config.PvELevel}, Waves: {config.Waves.Length}"));
        CreateContext();
        yield break;
    }

    void FinishMatchmaking(IMatch? match)
    {
        logger.Info($"Matchmaking finished with status {(match is null ? "FAILED" : "SUCCESS")}");
        CreateContext();
        messageHubService.Publish(new BattleMessages.MatchOpponentFound(match));
        Complete();
    }

    void CreateContext()
    {
        matchService.SetContext(matchContextUtils.CreateMatchContextWithoutOpponent(battleInitModel.GetConfig()));
        battleInitModel.IsMatchContextCreated = true;
        messageHubService.Publish(new BattleMessages.MatchContextCreatedMessage());
    }
}
