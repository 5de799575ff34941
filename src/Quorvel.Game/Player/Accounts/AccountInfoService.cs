using Newtonsoft.Json;
using Quorvel.Core;
using Quorvel.Device;
using Quorvel.Engine;

namespace Quorvel.Accounts;

/// <summary>The account that last logged in on this device.</summary>
public sealed record AccountInfo
{
    public string UserId = "";
}

public sealed record AccountInfoChangedMessage : IMessage;

public interface IAccountInfoService
{
    /// <summary>Called after each login.</summary>
    void Save(string userId);
}

sealed class AccountInfoService : IAccountInfoService
{
    const string LastAccountInfoKey = "LAST_ACCOUNT_INFO";

    readonly ISecureDataService secureDataService;
    readonly IMessageHubService messageHub;

    public AccountInfoService(ISecureDataService secureDataService, IMessageHubService messageHub)
    {
        (this.secureDataService, this.messageHub) = (secureDataService, messageHub);
        if (!secureDataService.TryLoad(LastAccountInfoKey, out string? stored))
            return;
        try
        {
            CurrentAccountInfo = FieldJson.Read<AccountInfo>(stored);
        }
        catch (JsonException)
        {
            // Don't log the stored text: it identifies the player.
            CoreLogger.Warning(LoggerShared.GameShared_LoginFlow, "The stored account is damaged; the player is treated as never having logged in.");
        }
    }

    public AccountInfo? CurrentAccountInfo { get; private set; }

    public void Save(string userId)
    {
        var info = new AccountInfo { UserId = userId };
        secureDataService.Save(LastAccountInfoKey, FieldJson.Write(info));
        if (info == CurrentAccountInfo)
            return;
        CurrentAccountInfo = info;
        messageHub.Publish(new AccountInfoChangedMessage());
    }
}

public interface IAccountInfoDataProvider
{
    /// <summary>The user ID that support asks for; empty if nobody has logged in on this device.</summary>
    string GetCurrentAccountText();

    /// <summary>The app version, such as "V1.2"; empty if nobody has logged in on this device.</summary>
    string GetCurrentVersionText();
}

sealed class AccountInfoDataProvider(IApplicationService application, AccountInfoService accountInfo) : IAccountInfoDataProvider
{
    public string GetCurrentAccountText() => accountInfo.CurrentAccountInfo?.UserId ?? "";
    public string GetCurrentVersionText() => accountInfo.CurrentAccountInfo is null ? "" : "V" + application.GetAppVersion();
}

public sealed class AccountInfoInstaller : Installer
{
    public override void InstallBindings(Binder b)
    {
        b.Bind<AccountInfoService>().ToSelfAndInterfaces().Eager();
        b.Bind<AccountInfoDataProvider>().ToInterfaces();
        b.Bind<PlayerProtoHandler>().ToInterfaces();
    }
}
