using Quorvel.Core;
using Quorvel.Device;

namespace Quorvel.Online;

public sealed class MobileServerSelectionState(ISecureDataService secureData) : AServerSelectionState
{
    protected override void StateLoadingFinished()
    {
        if (HasRecoverToken(out string marketId, out string serverUrl)
            || HasEnvMasterServer(out marketId, out serverUrl)
            || HasLastUsedServer(out marketId, out serverUrl))
            SelectMarket(marketId, serverUrl);
        else if (ApplicationHelper.HasDebugToolsEnabled || ApplicationHelper.IsDevelopmentBuild)
            ShowServerSelection();
        else
            SelectLiveMarket();
    }

    protected override void StateUnloadFinished() { }

    /// <summary>Always false, as accounts can't be recovered yet.</summary>
    static bool HasRecoverToken(out string marketId, out string serverUrl)
    {
        (marketId, serverUrl) = ("", "");
        return false;
    }

    bool HasLastUsedServer(out string marketId, out string serverUrl)
    {
        (marketId, serverUrl) = ("", "");
        if (!secureData.TryLoad(NakamaClientService.LastMasterUrlKey, out string? last))
            return false;

        // Old versions stored addresses with their scheme.
        if (last.Contains("http", StringComparison.Ordinal) || last.Contains("orra", StringComparison.Ordinal))
        {
            CoreLogger.Log(LoggerGame.Game_GameStates, "Old server url saved. Resetting.");
            return false;
        }

        (marketId, serverUrl) = (ServerConfig.GetMarketIdForMasterUrl(last), last);
        return true;
    }

    void SelectLiveMarket()
    {
        if (ServerConfig.ServerList.Values.FirstOrDefault(server => server is { Group: ServerConfig.LiveGroup, MasterUrl.Length: > 0 }) is { } live)
            SelectMarket(live.MarketId, live.MasterUrl);
        else
            SelectServerByDeviceRegion();
    }

    protected override void OnServerSelectionResult(ServerSelectionResultMessage message)
    {
        base.OnServerSelectionResult(message);
        if (message.UseLiveSelection)
            SelectLiveMarket();
        else
            SelectMarket(ServerConfig.GetMarketIdForMasterUrl(message.MasterUrl), message.MasterUrl);
    }
}
