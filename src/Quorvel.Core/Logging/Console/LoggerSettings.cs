using Newtonsoft.Json;

namespace Quorvel.Core;

/// <summary>Determines what the console shows. Read from a file; without it, the console shows everything, without prefixes.</summary>
public sealed class LoggerSettings
{
    const string ResourcePath = "OrraCore/Settings/Logger/LoggerSettings";

    static readonly LoggerSettings Default = new();
    static LoggerSettings? loaded;

    Dictionary<string, TagSettings>? tagSettings;

    [JsonConverter(typeof(StackTraceRendererConverter))]
    public StackTraceRenderer StackTraceRenderer { get; set; } = new EngineStackTraceRenderer();

    public List<LoggerCategory> LoggerCategories { get; } = [];

    /// <summary>Keyed by the name of the tag's enumeration member.</summary>
    public IReadOnlyDictionary<string, TagSettings> CachedTagSettings => tagSettings ??= CreateTagSettingsCache();

    /// <summary>Looks for the file on every call until it exists: logging starts before the game's files are available.</summary>
    public static LoggerSettings LoadOrCreateInstance()
    {
        if (loaded is not null)
            return loaded;
        if (CoreLoggerInstaller.Host is not { } host || host.ReadResource(ResourcePath) is not { } json)
            return Default;

        try
        {
            var settings = JsonConvert.DeserializeObject<LoggerSettings>(json) ?? Default;

            // Built here, so that a duplicate tag in the file fails once instead of on every log line.
            _ = settings.CachedTagSettings;
            loaded = settings;
        }
        catch (Exception failure) when (failure is JsonException or ArgumentException)
        {
            // An invalid file must not disable logging. Written straight to the console: the sinks may not be installed yet.
            loaded = Default;
            host.DefaultLogHandler.LogFormat(LogType.Error, null, "Cannot read {0}: {1}", ResourcePath, failure.Message);
        }

        return loaded;
    }

    /// <summary>Called for a new host, which has its own settings file.</summary>
    internal static void Forget() => loaded = null;

    Dictionary<string, TagSettings> CreateTagSettingsCache() =>
        LoggerCategories.SelectMany(category => category.TagSettingsEntries).ToDictionary(entry => $"{entry.CategoryName}_{entry.TagName}");
}
