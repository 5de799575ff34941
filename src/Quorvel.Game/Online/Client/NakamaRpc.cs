namespace Quorvel.Online;

/// <summary>Procedures of the game server without parameters.</summary>
public enum NakamaRpc
{
    None = 0,
    GarrisonCollectResources = 1,
}

public static class NakamaRpcExtensions
{
    public static string ToId(this NakamaRpc rpc) => rpc switch
    {
        NakamaRpc.GarrisonCollectResources => "garrison_collectResources",
        _ => throw new NotImplementedException($"No Id defined for RPC \"{rpc}\""),
    };
}
