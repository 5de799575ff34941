using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Device;

namespace Quorvel.Debug;

[DebugCategory("Account - Global Speed")]
public sealed class DebugAccountOptions : DebugCustomOptions<DebugAccountOptions>
{
    const string Splitwell = "Account - Splitwell", Local = "Account - Local";
    const string NameKey = "SECURE_DATA_NAME_KEY", MasterToken = "SECURE_DATA_MASTER_LOGIN_TOKEN", Password = "SECURE_DATA_PASSWORD_KEY";

    /// <summary>The speed of productions, events and seasons. Battles and animations aren't affected.</summary>
    [DebugEntry("Game Speed", Min = 1, Max = 100)]
    public int GameSpeed
    {
        get => GameSpeedService.GameSpeed;
        set
        {
            var startedAt = Get<GameSpeedService>().UpdateGameSpeed(value);
            TellServer("game-speed", ("modifier", value), ("startedAt", startedAt.ToSerializableString()));
        }
    }

    [DebugEntry("Test Name", 1, Category = Splitwell)] public string TestName { get; set; } = "";
    [DebugEntry("Group Name", 2, Category = Splitwell)] public string GroupName { get; set; } = "";

    [DebugEntry("Override A/B Test Group", 3, Category = Splitwell)]
    public void OverrideABTestGroup()
    {
        DebugAccountSessionOptions.Instance.DeleteGameDesignData();
        TellServer("ab-test-override", ("test_name", TestName), ("group_name", GroupName));
    }

    [DebugEntry("Break local account", Category = Local)] public void BreakLocalAccount() => Break(NameKey);
    [DebugEntry("Break master token", Category = Local)] public void BreakMasterTokenForAccount() => Break(MasterToken);
    [DebugEntry("Break password token", Category = Local)] public void BreakPasswordForAccount() => Break(Password);
    [DebugEntry("Break master & password token", Category = Local)] public void BreakMasterAndPasswordForAccount() => Break(MasterToken, Password);

    [DebugEntry("Request a Recovery token for this account", Category = "Account - Recovery")]
    public void CheatRequestRecoveryToken() => TellServer("account-token");

    /// <summary>Corrupts credentials, to test a start with ones that the server rejects.</summary>
    static void Break(params string[] secrets)
    {
        var server = Get<NetworkModel>().SelectedServer ?? throw new NotNowException("no server is selected");
        foreach (string secret in secrets)
            Get<ISecureDataService>().Save(server.MasterUrl + secret, "broken on purpose");
        DebugAccountSessionOptions.Instance.Relogin();
    }
}
