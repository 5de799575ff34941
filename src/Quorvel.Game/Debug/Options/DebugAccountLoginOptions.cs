using System.Globalization;
using Quorvel.Data;

namespace Quorvel.Debug;

/// <summary>Selects another account or server for the next login. Not on any page, as no server supports such logins yet.</summary>
[DebugCategory("Account - Login")]
public sealed class DebugAccountLoginOptions : DebugCustomOptions<DebugAccountLoginOptions>
{
    int? overrideUserId;
    string overrideUrl = "";

    /// <exception cref="FormatException">The id is not a number.</exception>
    [DebugEntry("Account Id", 0)]
    public string UserID
    {
        get => overrideUserId?.ToString(CultureInfo.InvariantCulture) ?? "";
        set => overrideUserId = value.Length == 0 ? 0 : int.Parse(value, CultureInfo.InvariantCulture);
    }

    [DebugEntry("Master URL", 1)]
    public string MasterUrl
    {
        get => overrideUrl.Length > 0 ? overrideUrl : Get<NetworkModel>().SelectedServer?.MasterUrl ?? "";
        set => overrideUrl = value;
    }

    [DebugEntry("Login with Account Id", 3)]
    public void PerformDevLogin() => throw new NotNowException("no server accepts logins by account id");

    [DebugEntry("Reset Values", 4)]
    public void ResetValues() => (overrideUserId, overrideUrl) = (null, "");
}
