using Newtonsoft.Json;
using Quorvel.Core;
using Quorvel.Device;
using Quorvel.Engine;

namespace Quorvel.Accounts;

/// <summary>The account that logged in last on this device.</summary>
public sealed record AccountInfo
{
    public string UserId = "";
}

public sealed record AccountInfoChangedMessage : IMessage;

public interface IAccountInfoService
{
    /// <summary>After each login.</summary>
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
            // Without the text: it says who the player is.
            CoreLogger.Warning(LoggerShared.GameShared_LoginFlow, "The stored account is damaged; the player counts as never logged in.");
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
    /// <summary>The id that support asks for; empty on a device where nobody has logged in.</summary>
    string GetCurrentAccountText();

    /// <inheritdoc cref="GetCurrentAccountText"/>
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
