using System.Numerics;
using Newtonsoft.Json;
using Quorvel.Engine;

namespace Quorvel.Configuration;

/// <summary>Reads and writes further types of values in the device's preferences.</summary>
public static class PlayerPrefsHelper
{
    public static bool GetBool(string key, bool fallback = false) => Prefs.GetInt(key, fallback ? 1 : 0) != 0;
    public static void SetBool(string key, bool value) => Prefs.Set(key, value ? 1 : 0);

    /// <exception cref="InvalidCastException">The enumeration does not consist of 32-bit integers.</exception>
    public static TEnum GetEnum<TEnum>(string key, TEnum fallback) where TEnum : struct, Enum =>
        (TEnum)(object)Prefs.GetInt(key, (int)(object)fallback);

    /// <inheritdoc cref="GetEnum{TEnum}"/>
    public static void SetEnum<TEnum>(string key, TEnum enumValue) where TEnum : struct, Enum => Prefs.Set(key, (int)(object)enumValue);

    public static void SetVector3(string key, Vector3 value)
    {
        Prefs.Set("X_" + key, value.X);
        Prefs.Set("Y_" + key, value.Y);
        Prefs.Set("Z_" + key, value.Z);
    }

    /// <summary>null if no vector is stored.</summary>
    public static Vector3? GetVector3(string key) =>
        Prefs.Has("X_" + key) ? new Vector3(Prefs.GetFloat("X_" + key), Prefs.GetFloat("Y_" + key), Prefs.GetFloat("Z_" + key)) : null;

    public static void SetList<T>(string key, List<T> value) => SetJson(key, value);
    public static List<T>? GetList<T>(string key) => GetJson<List<T>>(key);
    public static void SetDictionary<T, K>(string key, Dictionary<T, K> value) where T : notnull => SetJson(key, value);
    public static Dictionary<T, K>? GetDictionary<T, K>(string key) where T : notnull => GetJson<Dictionary<T, K>>(key);

    static void SetJson(string key, object value) => Prefs.Set(key, JsonConvert.SerializeObject(value));

    static T? GetJson<T>(string key) where T : class, new() =>
        Prefs.GetText(key) is { Length: > 0 } text ? JsonConvert.DeserializeObject<T>(text) : new T();
}
