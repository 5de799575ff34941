using System.Diagnostics.CodeAnalysis;
using Quorvel.Core;

namespace Quorvel.Device;

public enum LoggerSecureData
{
    SecureData_Save = 0,
    SecureData_Contains = 1,
    SecureData_Load = 2,
    SecureData_Delete = 3,
    SecureData_Initialize = 4,
    SecureData_Editor = 5,
}

/// <summary>Stores the few strings that identify the player, unreadable for the device's other users. Their values must never be logged.</summary>
public interface ISecureDataService
{
    /// <returns>False for null, which is not stored.</returns>
    bool Save(string key, string? value);
    bool TryLoad(string key, [NotNullWhen(true)] out string? value);

    /// <summary>Empty if there is no such key.</summary>
    string Load(string key);

    /// <returns>False if there was no such key.</returns>
    bool Delete(string key);
    bool Contains(string key);
}

/// <summary>A platform's secure storage.</summary>
public interface INativeWrapper
{
    bool Save(string key, string value);
    string Load(string key);
    bool Delete(string key);
    bool Contains(string key);
}

sealed class SecureDataService(INativeWrapper wrapper) : ISecureDataService
{
    public bool Save(string key, string? value)
    {
        if (value is not null)
            return wrapper.Save(key, value);
        CoreLogger.Warning(LoggerSecureData.SecureData_Save, $"Key '{key}' was not saved since a null string was provided");
        return false;
    }

    public bool TryLoad(string key, [NotNullWhen(true)] out string? value)
    {
        value = wrapper.Contains(key) ? wrapper.Load(key) : null;
        return value is not null;
    }

    public string Load(string key) => wrapper.Load(key);
    public bool Delete(string key) => wrapper.Contains(key) && wrapper.Delete(key);
    public bool Contains(string key) => wrapper.Contains(key);
}
