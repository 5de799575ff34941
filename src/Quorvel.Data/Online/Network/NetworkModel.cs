namespace Quorvel.Data;

/// <summary>The selected game server, and the constants for communicating with it.</summary>
public sealed class NetworkModel
{
    public const string TraceIdHeader = "X-Trace-Id";
    public const string AccessTokenHeader = "X-AUTH-TOKEN";
    public const string AuthorizationHeader = "Authorization";
    public const string AuthorizationFormat = "Basic {0}";
    public const string CoreApiPath = "/core/api";
    public const string PushRegistrationPath = "/core/api/push/register/";
    public const string FallbackGameServerAddress = "127.0.0.1";
    public const int GameServerPort = 7350;

    /// <summary>Null until a server has been selected.</summary>
    public SelectedServer? SelectedServer { get; private set; }

    /// <summary>Every call contains tokens, so only a server on the same machine is accessed without encryption.</summary>
    public static string GetGameServerScheme(string host) =>
        new UriBuilder(Uri.UriSchemeHttp, host).Uri.IsLoopback ? Uri.UriSchemeHttp : Uri.UriSchemeHttps;

    public void SelectServer(string masterUrl, string marketId, bool isProductionEnv, bool isLocalEnv) =>
        SelectedServer = new SelectedServer(marketId, masterUrl, isProductionEnv, isLocalEnv);
}

public sealed class SelectedServer(string marketId, string masterUrl, bool isProductionEnv, bool isLocalEnv)
{
    public string MarketId { get; } = marketId;
    public string MasterUrl { get; } = masterUrl;
    public bool IsProductionEnv { get; } = isProductionEnv;
    public bool IsLocalEnv { get; } = isLocalEnv;

    /// <summary>Only kept in memory, as it gives access to the player's account.</summary>
    public string? SocketToken { get; private set; }

    public string? SocketUrl { get; private set; }
    public string? Version { get; private set; }

    public void SetSocketCredentials(string socketToken, string socketUrl)
    {
        SocketToken = socketToken;
        SocketUrl = socketUrl;
    }

    public void SetServerVersion(string version) => Version = version;

    public string GetInfo() => $"{MasterUrl} ({Version})";
}

/// <summary>An entry in the list of servers.</summary>
public sealed record ServerInfo(string MarketId, string MasterUrl, string ServerName, string Group);
