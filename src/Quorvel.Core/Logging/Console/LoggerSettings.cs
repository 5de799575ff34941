using Newtonsoft.Json;

namespace Quorvel.Core;

/// <summary>What the console shows. Designers keep it in a file; without the file it shows everything, without prefixes.</summary>
public sealed class LoggerSettings
{
    const string ResourcePath = "OrraCore/Settings/Logger/LoggerSettings";

    static readonly LoggerSettings Default = new();
    static LoggerSettings? loaded;

    Dictionary<string, TagSettings>? tagSettings;

    [JsonConverter(typeof(StackTraceRendererConverter))]
    public StackTraceRenderer StackTraceRenderer { get; set; } = new EngineStackTraceRenderer();

    public List<LoggerCategory> LoggerCategories { get; } = [];

    /// <summary>By the name of the tag's enumeration member.</summary>
    public IReadOnlyDictionary<string, TagSettings> CachedTagSettings => tagSettings ??= CreateTagSettingsCache();

    /// <summary>As long as the file is missing, every call looks for it again: lines are written before the files are there.</summary>
    public static LoggerSettings LoadOrCreateInstance()
    {
        if (loaded is not null)
            return loaded;
        if (CoreLoggerInstaller.Host is not { } host || host.ReadResource(ResourcePath) is not { } json)
            return Default;

        try
        {
            var settings = JsonConvert.DeserializeObject<LoggerSettings>(json) ?? Default;

            // Asked for here already: a tag that stands in the file twice would otherwise fail every line that somebody logs.
            _ = settings.CachedTagSettings;
            loaded = settings;
        }
        catch (Exception failure) when (failure is JsonException or ArgumentException)
        {
            // A slip in the file must not cost us the log. Straight to the console: the sinks may not be there yet.
            loaded = Default;
            host.DefaultLogHandler.LogFormat(LogType.Error, null, "Cannot read {0}: {1}", ResourcePath, failure.Message);
        }

        return loaded;
    }

    /// <summary>Another host brings files of its own.</summary>
    internal static void Forget() => loaded = null;

    Dictionary<string, TagSettings> CreateTagSettingsCache() =>
        LoggerCategories.SelectMany(category => category.TagSettingsEntries).ToDictionary(entry => $"{entry.CategoryName}_{entry.TagName}");
}
