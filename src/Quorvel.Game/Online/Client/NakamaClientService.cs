using System.Security.Cryptography;
using System.Text;
using Nakama;
using Quorvel.Configuration;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Device;
using Quorvel.Engine;

namespace Quorvel.Online;

/// <summary>The player's session with the game server, with a client for calls and a socket for the server's notifications.</summary>
/// <remarks>The game reloads if the session ends for good, as only the start can log in.</remarks>
public sealed class NakamaClientService(
    NetworkModel networkModel,
    IMessageHubService messageHubService,
    ISecureDataService secureDataService,
    IApplicationService applicationService,
    DotEnvConfig? environment = null) : IDisposable
{
    public const string PREFS_EMAIL = "nakama_email", PREFS_PASSWORD = "nakama_pw";

    /// <summary>The key of the server used by the last successful start.</summary>
    public const string LastMasterUrlKey = "LAST_MASTER_URL";

    /// <summary>The key of the secret that identifies this device. The secret alone is enough to log in, so it is generated once and kept only in the secure storage.</summary>
    const string DeviceIdentifierKey = "device_identifier";

    const string SocketLanguage = "en";
    const int RequestTimeoutSeconds = 10, SocketConnectTimeoutSeconds = 30;
    const double FirstReconnectSeconds = 1, LongestReconnectSeconds = 30;

    /// <summary>In bytes. A whole game design arrives as one message, and a longer message than this closes the socket.</summary>
    const int LongestSocketMessage = 8 << 20;

    readonly LocalLogger log = new(LoggerNakama.Nakama_Account);
    bool isLoggingOut, isDisposed;

    /// <summary>The running renewal of an expired session, shared by all calls: a second renewal would invalidate the first.</summary>
    Task<bool>? renewal;

    /// <summary>Null before <see cref="InitClientAndSocket"/>.</summary>
    public IClient? Client { get; private set; }

    public ISocket? Socket { get; private set; }

    /// <summary>Null while logged out.</summary>
    public ISession? Session { get; private set; }

    public bool HasSocketConnection => Socket is { IsConnected: true };

    /// <exception cref="InvalidOperationException">No server is selected, or this build has no key for one.</exception>
    public void InitClientAndSocket()
    {
        if (Client is not null && Socket is not null)
            return;

        string host = networkModel.SelectedServer is { MasterUrl.Length: > 0 } server
            ? server.MasterUrl
            : throw new InvalidOperationException("There is no game server to connect to: none is selected, or its address is empty.");
        string serverKey = Environment.GetEnvironmentVariable(DotEnvConfig.GAME_SERVER_KEY) is { Length: > 0 } key ? key : environment?.GameServerKey ?? "";
        if (serverKey.Length == 0)
            throw new InvalidOperationException($"There is no key for the game server; set {DotEnvConfig.GAME_SERVER_KEY} for the build or in the environment.");

        Client = new Client(NetworkModel.GetGameServerScheme(host), host, NetworkModel.GameServerPort, serverKey) { Timeout = RequestTimeoutSeconds };
        Socket = Nakama.Socket.From(Client, new WebSocketAdapter(maxMessageReadSize: LongestSocketMessage));
    }

    /// <summary>Renews an expired session.</summary>
    public async Task<bool> IsAuthenticated()
    {
        if (Session is not { } session)
            return false;
        if (!session.IsExpired)
            return true;
        return await (renewal is { IsCompleted: false } ? renewal : renewal = Renew(session));
    }

    async Task<bool> Renew(ISession expired)
    {
        try
        {
            var renewed = await Client!.SessionRefreshAsync(expired);
            // The player may have logged out meanwhile.
            if (Session != expired)
                return false;
            Session = renewed;
            return true;
        }
        catch (Exception exception)
        {
            log.Warning($"The session has expired and could not be renewed: {exception.Message}");
            if (Session == expired)
                ForceDisconnect();
            return false;
        }
    }

    /// <returns>Null if the server couldn't be reached, or refused.</returns>
    /// <exception cref="OperationCanceledException">The game has been reloaded meanwhile, and logs in by itself.</exception>
    public async Task<ISession?> DeviceIdentifierLogin()
    {
        string deviceId = GetDeviceIdentifier();
        if (await IsAuthenticated())
            return Session;

        ISession? session = null;
        try
        {
            session = await Client!.AuthenticateDeviceAsync(deviceId, username: null, create: true);
        }
        catch (Exception exception)
        {
            log.Warning($"Failed to authenticate with deviceId \"{GetFingerprint(deviceId)}\", Exception: {exception.Message}");
        }

        CallOffIfDisposed();
        Session = session;
        if (session is null)
            return null;

        log.Info($"<b>NakamaClientService:</b> Logged in as {session.Username}");
        messageHubService.Publish(new NakamaAuthenticationChangedMessage(true, session));
        ConnectSocket(session, Socket!);
        return session;
    }

    public async Task<ISession?> TryAutomaticEmailLogin()
    {
        string email = secureDataService.Load(PREFS_EMAIL), password = secureDataService.Load(PREFS_PASSWORD);
        return email.Length > 0 && password.Length > 0 ? await AuthenticateViaEmail(email, password) : null;
    }

    /// <exception cref="NotImplementedException">The player isn't logged in, and servers don't support the login by e-mail yet.</exception>
    public async Task<ISession?> AuthenticateViaEmail(string email, string password) =>
        await IsAuthenticated() ? Session : throw new NotImplementedException("Nakama login not implemented");

    public void ConnectSocket(ISession session, ISocket socket) => KeepConnected(session, socket).Forget();

    /// <summary>Reconnects whenever the connection breaks, so that the server's notifications keep arriving.</summary>
    async Task KeepConnected(ISession session, ISocket socket)
    {
        double wait = FirstReconnectSeconds;
        while (Session is not null && !isLoggingOut && !isDisposed)
        {
            if (!await IsAuthenticated())
                return;

            var closed = new TaskCompletionSource<string>(TaskCreationOptions.RunContinuationsAsynchronously);
            void OnError(Exception exception) => log.Warning($"The socket failed: {exception.Message}");
            void OnClosed(string reason) => closed.TrySetResult(reason);
            socket.ReceivedError += OnError;
            socket.Closed += OnClosed;
            try
            {
                await socket.ConnectAsync(Session, appearOnline: true, SocketConnectTimeoutSeconds, SocketLanguage);
                if (isDisposed)
                {
                    await socket.CloseAsync();
                    return;
                }

                wait = FirstReconnectSeconds;
                messageHubService.Publish(new NakamaSocketChangedMessage(session, socket, IsSocketOpen: true));
                string reason = await closed.Task;
                if (isLoggingOut || isDisposed || Session is null)
                    return;
                log.Warning($"The socket was closed: {reason}");
                messageHubService.Publish(new NakamaSocketChangedMessage(session, socket, IsSocketOpen: false));
            }
            catch (Exception exception)
            {
                log.Warning($"The socket could not connect: {exception.Message}");
            }
            finally
            {
                socket.ReceivedError -= OnError;
                socket.Closed -= OnClosed;
            }

            await MainThread.Delay(wait);
            wait = Math.Min(wait * 2, LongestReconnectSeconds);
        }
    }

    /// <returns>Null if the player isn't logged in.</returns>
    /// <exception cref="OperationCanceledException">The game has been reloaded meanwhile, and sends its own requests.</exception>
    public async Task<IApiRpc?> RpcAsync(string id, string payload)
    {
        if (!await IsAuthenticated())
            return null;
        try
        {
            var response = await Client!.RpcAsync(Session, id, payload);
            CallOffIfDisposed();
            return response;
        }
        catch
        {
            CallOffIfDisposed();
            ForceDisconnect();
            throw;
        }
    }

    public async Task<bool> UpdateAccount(
        string username, string displayName, string avatarUrl, string language, string location, string timezone)
    {
        if (!await IsAuthenticated())
            return false;
        await Client!.UpdateAccountAsync(Session, username, displayName, avatarUrl, language, location, timezone);
        return true;
    }

    public async Task Logout(bool deleteLastServerUrl)
    {
        if (Session is not { } session || isLoggingOut)
            return;

        isLoggingOut = true;
        // The local credentials first: a broken connection must not keep the player logged in.
        secureDataService.Delete(PREFS_EMAIL);
        secureDataService.Delete(PREFS_PASSWORD);
        if (deleteLastServerUrl)
            secureDataService.Delete(LastMasterUrlKey);
        try
        {
            if (HasSocketConnection)
            {
                await Socket!.CloseAsync();
                messageHubService.Publish(new NakamaSocketChangedMessage(session, Socket, IsSocketOpen: false));
            }
            await Client!.SessionLogoutAsync(session);
        }
        catch (Exception exception)
        {
            log.Warning($"Could not notify the server of the logout: {exception.Message}");
        }

        isLoggingOut = false;
        ForceDisconnect();
    }

    public void ForceDisconnect()
    {
        if (Session is null)
            return;
        Session = null;
        messageHubService.Publish(new NakamaAuthenticationChangedMessage(false, null));
        applicationService.Reload(ReloadReason.NakamaDisconnect);
    }

    public void Dispose()
    {
        isDisposed = true;
        // A pending call must not end the reloaded game's session when it fails.
        Session = null;
        messageHubService.UnsubscribeAll(this);
        // The reloaded game opens its own socket.
        if (HasSocketConnection)
            Socket!.CloseAsync().Forget();
    }

    /// <summary>Cancels pending calls, which would pass outdated answers or a connection error to the reloaded game.</summary>
    void CallOffIfDisposed()
    {
        if (isDisposed)
            throw new OperationCanceledException();
    }

    string GetDeviceIdentifier()
    {
        if (secureDataService.TryLoad(DeviceIdentifierKey, out string? known))
            return known;
        string drawn = Guid.NewGuid().ToString();
        secureDataService.Save(DeviceIdentifierKey, drawn);
        return drawn;
    }

    /// <summary>Distinguishes devices in a log, but can't be used to log in.</summary>
    static string GetFingerprint(string deviceId) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(deviceId)), 0, 4);
}
