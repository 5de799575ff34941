using System.Collections;
using Quorvel.Configuration;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Device;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.Ui;

namespace Quorvel.Online;

/// <summary>Determines the server to play on, if necessary by asking.</summary>
public abstract class AServerSelectionState : AAssetLoadingGameState
{
    protected IUiService UIService { get; private set; } = null!;
    protected IMessageHubService MessageHub { get; private set; } = null!;
    protected NetworkModel NetworkModel { get; private set; } = null!;
    protected DotEnvConfig? DotEnvConfig { get; private set; }
    protected IDeviceInfoService DeviceInfoService { get; private set; } = null!;

    [Inject]
    internal void Inject(
        IUiService uiService, IMessageHubService messageHub, NetworkModel networkModel, DotEnvConfig? dotEnvConfig, IDeviceInfoService deviceInfoService) =>
        (UIService, MessageHub, NetworkModel, DotEnvConfig, DeviceInfoService) = (uiService, messageHub, networkModel, dotEnvConfig, deviceInfoService);

    protected override IEnumerator Load() => UIService.PreloadUi(UiViews.Catalogue.ServerSelectionPopup, UiLayers.AboveEverything);

    protected override IEnumerator Unload()
    {
        UIService.UnloadUi(UiViews.Catalogue.ServerSelectionPopup, UiLayers.AboveEverything);
        yield return null;
    }

    protected void ShowServerSelection()
    {
        MessageHub.Subscribe<ServerSelectionResultMessage>(OnServerSelectionResult, this);
        UIService.Open(new ServerSelectionUiData([.. ServerConfig.ServerList.Values]), UiLayers.AboveEverything);
    }

    protected virtual void OnServerSelectionResult(ServerSelectionResultMessage message) =>
        MessageHub.Unsubscribe<ServerSelectionResultMessage>(OnServerSelectionResult, this);

    protected void SelectServerByDeviceRegion()
    {
        string country = DeviceInfoService.GetDeviceInfoExtras(false).OsCountryCode;
        if (country.Length != 2)
        {
            var device = DeviceInfoService.ReadDeviceInfo(false);
            CoreLogger.Log(LoggerGame.Game_Tracking, $"Device OS: {device.OSType}, OS Version: {device.OSVersion}, Country Code: {country}");
            CoreLogger.Warning(LoggerGame.Game_Tracking, "Non-2-digit country code found");
        }

        var (marketId, serverUrl) = ServerConfig.GetMarketIdAndMasterUrlFromPlayerRegion(country);
        SelectMarket(marketId, serverUrl);
    }

    protected void SelectMarket(string marketId, string serverUrl)
    {
        if (marketId.Length == 0 || serverUrl.Length == 0)
            CoreLogger.Error(LoggerGame.Game_GameStates, $"Market could not be determined. serverUrl: {serverUrl} marketId: {marketId}");
        NetworkModel.SelectServer(serverUrl, marketId, ServerConfig.IsProductionMarket(marketId), ServerConfig.IsLocalMarket(marketId));
        CloseUI();
    }

    /// <summary>The running game's environment takes precedence over the address included in the build.</summary>
    protected bool HasEnvMasterServer(out string marketId, out string serverUrl)
    {
        serverUrl = Environment.GetEnvironmentVariable(DotEnvConfig.MASTER_SERVER_URL) is { Length: > 0 } url ? url : DotEnvConfig?.MasterServerURL ?? "";
        marketId = serverUrl.Length > 0 ? ServerConfig.GetMarketIdForMasterUrl(serverUrl) : "";
        return serverUrl.Length > 0;
    }
}
