using Quorvel.Engine;

namespace Quorvel.Configuration;

/// <summary>Names the build environment's setting that fills a member. Read by the tools that write the file.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class DotEnvFieldAttribute(string settingName) : Attribute
{
    public string SettingName { get; } = settingName;
}

/// <summary>Settings taken from the build's environment.</summary>
public sealed class DotEnvConfig : ConfigAsset
{
    public const string
        PROFILE_NAME = "PROFILE_NAME",
        MASTER_SERVER_URL = "MASTER_SERVER_URL",
        GAME_SERVER_KEY = "GAME_SERVER_KEY",
        SCRIPTING_DEFINE_SYMBOLS = "SCRIPTING_DEFINE_SYMBOLS",
        ANDROID_STORE_URL = "ANDROID_STORE_URL",
        IOS_STORE_URL = "IOS_STORE_URL",
        PRODUCTION_APP_IDENTIFIER = "PRODUCTION_APP_IDENTIFIER",
        APNS_GATEWAY = "APNS_GATEWAY",
        VIDEO_AGENT = "VIDEO_AGENT",
        ATTRIBUTION_API_KEY = "ATTRIBUTION_API_KEY",
        ATTRIBUTION_API_SECRET = "ATTRIBUTION_API_SECRET",
        APNS_DEVELOPMENT = "development";

    [Authored, DotEnvField(PROFILE_NAME)] public string ProfileName { get; private set; } = "";
    [Authored, DotEnvField(MASTER_SERVER_URL)] public string MasterServerURL { get; private set; } = "";
    [Authored, DotEnvField(SCRIPTING_DEFINE_SYMBOLS)] public string ScriptingDefineSymbols { get; private set; } = "";
    [Authored, DotEnvField(ANDROID_STORE_URL)] public string AndroidStoreUrl { get; private set; } = "";
    [Authored, DotEnvField(IOS_STORE_URL)] public string IosStoreUrl { get; private set; } = "";
    [Authored, DotEnvField(PRODUCTION_APP_IDENTIFIER)] public string ProductionAppIdentifier { get; private set; } = "";
    [Authored, DotEnvField(APNS_GATEWAY)] public string APNSGateway { get; private set; } = "";

    /// <summary>The source of video rewards: "none" disables them, any other value shows a built-in clip.</summary>
    [Authored, DotEnvField(VIDEO_AGENT)] public string VideoAgent { get; private set; } = "";

    // This file ships with the game, so it must not contain secrets, and these values must not be logged.
    [Authored, DotEnvField(GAME_SERVER_KEY)] public string GameServerKey { get; private set; } = "";
    [Authored, DotEnvField(ATTRIBUTION_API_KEY)] public string AttributionAPIKey { get; private set; } = "";
    [Authored, DotEnvField(ATTRIBUTION_API_SECRET)] public string AttributionAPISecret { get; private set; } = "";

    public override string ToString() =>
        $"DotEnvConfig: PROFILE_NAME:{ProfileName}; MASTER_SERVER_URL:{MasterServerURL}; SCRIPTING_DEFINE_SYMBOLS:{ScriptingDefineSymbols}"
        + $";\\n\r\n\t\t\t       APNS_GATEWAY:{APNSGateway}";
}

public static class DotEnvConfigConstants
{
    public const string ResourceName = "DotEnvConfig", AssetName = ResourceName + ".json", ResourcesPath = "Generated/" + ResourceName;
}
