using Quorvel.Data;

namespace Quorvel.Online;

/// <summary>The markets that a game server can belong to, and the market of each player.</summary>
public static class ServerConfig
{
    public const string LiveGroup = "live", TestingGroup = "testing";

    public const string
        AmericasId = "am", EuropeId = "eu", LocalId = "local", DevelopmentId = "development", ProductionId = "production";

    /// <summary>Without a scheme, which <see cref="NetworkModel"/> decides.</summary>
    public const string LocalUrl = "127.0.0.1";

    /// <summary>To be set by those who run such a server. The build's environment file can name one, too.</summary>
    public const string DevelopmentUrl = "";

    public static Dictionary<string, ServerInfo> ServerList { get; } = new()
    {
        [ProductionId] = new(ProductionId, "", "Production", LiveGroup),
        [DevelopmentId] = new(DevelopmentId, DevelopmentUrl, "Development", TestingGroup),
        [LocalId] = new(LocalId, LocalUrl, "Local", TestingGroup),
    };

    static readonly HashSet<string> americas =
    [
        .. ("ag ai ar as au aw bb bl bm bo bq br bs bv bz ca cc ck cl co cr cu cw cx dm do ec fj fk fm gd gf gl gp gs gt gu gy hm hn ht jm ki kn "
            + "ky lc mf mh mp mq ms mx nc nf ni nr nu nz pa pe pf pg pm pn pr pw py sb sr sv sx tc tk to tt tv um us uy vc ve vg vi vu wf ws").Split(' '),
    ];

    /// <summary>Empty if there is no such market.</summary>
    public static string GetMarketIdForMasterUrl(string url) => ServerList.Values.FirstOrDefault(server => server.MasterUrl == url)?.MarketId ?? "";

    /// <inheritdoc cref="GetMarketIdForMasterUrl"/>
    public static string GetMasterUrlForMarketId(string id) => ServerList.GetValueOrDefault(id)?.MasterUrl ?? "";

    public static bool IsProductionMarket(string id) => ServerList.GetValueOrDefault(id)?.Group == LiveGroup;
    public static bool IsLocalMarket(string id) => id == LocalId;
    public static bool IsMarketConfigured(string id) => ServerList.ContainsKey(id);

    public static (string MarketId, string ServerUrl) GetMarketIdAndMasterUrlFromPlayerRegion(string country)
    {
        string market = DetermineMarket(country);
        return (market, GetMasterUrlForMarketId(market));
    }

    public static string DetermineMarket(string country) => americas.Contains(country.ToLowerInvariant()) ? AmericasId : EuropeId;
}
