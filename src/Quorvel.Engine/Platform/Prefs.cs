using System.Globalization;
using Newtonsoft.Json;

namespace Quorvel.Engine;

/// <summary>Small values stored on the player's device. Reading a value as another type than it was written returns the fallback.</summary>
public static class Prefs
{
    static readonly JsonSerializerSettings json = new()
    {
        FloatParseHandling = FloatParseHandling.Double, FloatFormatHandling = FloatFormatHandling.Symbol,
        DateParseHandling = DateParseHandling.None,
        Culture = CultureInfo.InvariantCulture, Formatting = Formatting.Indented
    };

    static SortedDictionary<string, object> values = new(StringComparer.Ordinal);
    static bool isChanged;

    /// <summary>Whether the file could neither be read nor renamed, for example because a virus scanner had locked it.</summary>
    static bool isLocked;

    static string FilePath => Path.Combine(App.DataPath, "prefs.json");

    public static int GetInt(string key, int fallback = 0) => values.GetValueOrDefault(key) is int v ? v : fallback;
    public static float GetFloat(string key, float fallback = 0) => values.GetValueOrDefault(key) is float v ? v : fallback;
    public static string GetText(string key, string fallback = "") => values.GetValueOrDefault(key) is string v ? v : fallback;
    public static bool Has(string key) => values.ContainsKey(key);

    public static void Set(string key, int value) => Put(key, value);
    public static void Set(string key, float value) => Put(key, value);
    public static void Set(string key, string value) => Put(key, value);

    public static void Delete(string key) => isChanged |= values.Remove(key);

    public static void DeleteAll()
    {
        isChanged |= values.Count > 0;
        values.Clear();
    }

    static void Put(string key, object value)
    {
        MainThread.Check();
        isChanged |= !value.Equals(values.GetValueOrDefault(key));
        values[key] = value;
    }

    /// <summary>Also called when the game ends. Does nothing if the old values could not be read, or if another running game uses the data folder.</summary>
    public static void Save()
    {
        if (!isChanged || isLocked || App.IsOpenElsewhere) return;
        try
        {
            WholeFile.Replace(FilePath, JsonConvert.SerializeObject(values, json));
            isChanged = false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Diagnostics.Error($"Could not save the preferences: {e.Message}");
        }
    }

    [OnEngineStart]
    internal static void Load()
    {
        values.Clear();
        isChanged = isLocked = false;
        if (!File.Exists(FilePath)) return;
        try
        {
            var read = JsonConvert.DeserializeObject<Dictionary<string, object>>(File.ReadAllText(FilePath), json);
            foreach (var (key, value) in read ?? throw new JsonException("the file is empty"))
                values[key] = value switch
                {
                    long v => checked((int)v),
                    double v => (float)v,
                    string v => v,
                    _ => throw new JsonException($"'{key}' has an unsupported value of type {value?.GetType().Name ?? "null"}")
                };
        }
        catch (Exception e) when (e is JsonException or OverflowException or IOException or UnauthorizedAccessException) { SetAside(e); }
    }

    /// <summary>Renames an unreadable file, so that it can still be inspected, and starts without preferences.</summary>
    static void SetAside(Exception why)
    {
        values.Clear();
        string place = WholeFile.NameAside(FilePath, "damaged");
        try { File.Move(FilePath, place, overwrite: true); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { (place, isLocked) = (FilePath, true); }
        Diagnostics.Warning($"The preferences cannot be read ({why.Message}). The unreadable file can be found at {place}.");
    }
}
