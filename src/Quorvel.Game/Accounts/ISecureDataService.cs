using System.Diagnostics.CodeAnalysis;

namespace Quorvel.Accounts;

/// <summary>Keeps the few texts that tell who the player is, where no other user of the device can read them.</summary>
public interface ISecureDataService
{
    /// <returns>false, and nothing stored, for null.</returns>
    bool Save(string key, string? value);
    bool TryLoad(string key, [NotNullWhen(true)] out string? value);
    string Load(string key);

    /// <returns>false when there was nothing of that name.</returns>
    bool Delete(string key);
    bool Contains(string key);
}
