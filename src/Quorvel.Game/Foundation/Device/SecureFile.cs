using System.Security.Cryptography;
using System.Text;
using Newtonsoft.Json;
using Quorvel.Core;
using Quorvel.Engine;

namespace Quorvel.Device;

/// <summary>
/// Stores secrets in an encrypted file, with the key in a file beside it; only the user can read either. An unreadable file is renamed, so that it
/// can still be examined, and the player counts as not logged in.
/// </summary>
sealed class SecureFile(string folder) : INativeWrapper
{
    const int KeyLength = 32, NonceLength = 12, TagLength = 16;

    readonly string dataPath = Path.Combine(folder, "secure.dat"), keyPath = Path.Combine(folder, "secure.key");

    /// <summary>Whether the file could neither be read nor renamed, for example because a virus scanner had locked it. It is not overwritten then.</summary>
    bool isLocked;

    Dictionary<string, string> Values => field ??= Read();

    public bool Contains(string key) => Values.ContainsKey(key);
    public string Load(string key) => Values.GetValueOrDefault(key, "");

    public bool Save(string key, string value)
    {
        Values[key] = value;
        return Write();
    }

    public bool Delete(string key) => Values.Remove(key) && Write();

    Dictionary<string, string> Read()
    {
        if (!File.Exists(dataPath))
            return [];
        try
        {
            byte[] stored = Convert.FromBase64String(File.ReadAllText(dataPath));
            if (stored.Length < NonceLength + TagLength)
                throw new CryptographicException("The file is too short.");
            byte[] plain = new byte[stored.Length - NonceLength - TagLength];
            using var cipher = new AesGcm(Convert.FromBase64String(File.ReadAllText(keyPath)), TagLength);
            cipher.Decrypt(stored.AsSpan(0, NonceLength), stored.AsSpan(NonceLength + TagLength), stored.AsSpan(NonceLength, TagLength), plain);
            return JsonConvert.DeserializeObject<Dictionary<string, string>>(Encoding.UTF8.GetString(plain)) ?? [];
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or CryptographicException or FormatException or JsonException or ArgumentException)
        {
            // Only the exception's type is logged: its message may quote the secrets.
            string aside = WholeFile.NameAside(dataPath, "damaged");
            CoreLogger.Warning(LoggerSecureData.SecureData_Load, $"Could not read the secure storage ({e.GetType().Name}). The file can be found at {aside}.");
            isLocked = !TryTo(() => File.Move(dataPath, aside, overwrite: true));
            return [];
        }
    }

    bool Write() => !isLocked && TryTo(() =>
    {
        byte[] plain = Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(Values)), stored = new byte[NonceLength + TagLength + plain.Length];
        RandomNumberGenerator.Fill(stored.AsSpan(0, NonceLength));
        using var cipher = new AesGcm(ReadOrMakeKey(), TagLength);
        cipher.Encrypt(stored.AsSpan(0, NonceLength), plain, stored.AsSpan(NonceLength + TagLength), stored.AsSpan(NonceLength, TagLength));
        WholeFile.Replace(dataPath, Convert.ToBase64String(stored), onlyForUser: true);
    });

    byte[] ReadOrMakeKey()
    {
        byte[] key = new byte[KeyLength];
        if (File.Exists(keyPath) && Convert.TryFromBase64String(File.ReadAllText(keyPath), key, out int length) && length == KeyLength)
            return key;
        RandomNumberGenerator.Fill(key);
        WholeFile.Replace(keyPath, Convert.ToBase64String(key), onlyForUser: true);
        return key;
    }

    static bool TryTo(Action change)
    {
        try
        {
            change();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            CoreLogger.Error(LoggerSecureData.SecureData_Save, $"Could not write the secure storage: {e.Message}");
            return false;
        }
    }
}
