using System.Security.Cryptography;
using System.Text;
using Nakama;
using Quorvel.Configuration;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Device;
using Quorvel.Engine;

namespace Quorvel.Online;

/// <summary>The player's session with the game server, and the two lines to it: calls, and a socket for what the server says by itself.</summary>
/// <remarks>Whatever ends the session for good begins the game anew: only the start knows how to log in.</remarks>
public sealed class NakamaClientService(
    NetworkModel networkModel,
    IMessageHubService messageHubService,
    ISecureDataService secureDataService,
    IApplicationService applicationService,
    DotEnvConfig? environment = null) : IDisposable
{
    public const string PREFS_EMAIL = "nakama_email", PREFS_PASSWORD = "nakama_pw";

    /// <summary>The server with which the start succeeded last.</summary>
    public const string LastMasterUrlKey = "LAST_MASTER_URL";

    /// <summary>The name of the secret that identifies this device. Knowing it is enough to log in, so it is drawn once and lies in the secure storage only.</summary>
    const string DeviceIdentifierKey = "device_identifier";

    const string SocketLanguage = "en";
    const int RequestTimeoutSeconds = 10, SocketConnectTimeoutSeconds = 30;
    const double FirstReconnectSeconds = 1, LongestReconnectSeconds = 30;

    /// <summary>Bytes. A whole game design comes as one message, and a longer one than this closes the socket.</summary>
    const int LongestSocketMessage = 8 << 20;

    readonly LocalLogger log = new(LoggerNakama.Nakama_Account);
    bool isLoggingOut, isDisposed;

    /// <summary>The running renewal of a session that has run out. All calls wait for the same one: a second renewal would void the first.</summary>
    Task<bool>? renewal;

    /// <summary>None before <see cref="InitClientAndSocket"/>.</summary>
    public IClient? Client { get; private set; }

    public ISocket? Socket { get; private set; }

    /// <summary>None while nobody is logged in.</summary>
    public ISession? Session { get; private set; }

    public bool HasSocketConnection => Socket is { IsConnected: true };

    /// <exception cref="InvalidOperationException">No server was chosen, or this build has no key for one.</exception>
    public void InitClientAndSocket()
    {
        if (Client is not null && Socket is not null)
            return;

        string host = networkModel.SelectedServer is { MasterUrl.Length: > 0 } server
            ? server.MasterUrl
            : throw new InvalidOperationException("There is no game server to talk to: none was selected, or its address is empty.");
        string serverKey = Environment.GetEnvironmentVariable(DotEnvConfig.GAME_SERVER_KEY) is { Length: > 0 } key ? key : environment?.GameServerKey ?? "";
        if (serverKey.Length == 0)
            throw new InvalidOperationException($"There is no key for the game server: set {DotEnvConfig.GAME_SERVER_KEY}, for the build or in the environment.");

        Client = new Client(NetworkModel.GetGameServerScheme(host), host, NetworkModel.GameServerPort, serverKey) { Timeout = RequestTimeoutSeconds };
        Socket = Nakama.Socket.From(Client, new WebSocketAdapter(maxMessageReadSize: LongestSocketMessage));
    }

    /// <summary>Renews a session that has run out.</summary>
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
            // Whoever has logged out meanwhile stays out.
            if (Session != expired)
                return false;
            Session = renewed;
            return true;
        }
        catch (Exception exception)
        {
            log.Warning($"The session has run out and could not be renewed: {exception.Message}");
            if (Session == expired)
                ForceDisconnect();
            return false;
        }
    }

    /// <returns>None when the server could not be reached, or refused.</returns>
    /// <exception cref="OperationCanceledException">The game has begun anew meanwhile, and logs in by itself.</exception>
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

    /// <exception cref="NotImplementedException">Nobody is logged in yet: servers know no login by e-mail so far.</exception>
    public async Task<ISession?> AuthenticateViaEmail(string email, string password) =>
        await IsAuthenticated() ? Session : throw new NotImplementedException("Nakama login not implemented");

    public void ConnectSocket(ISession session, ISocket socket) => KeepConnected(session, socket).Forget();

    /// <summary>Lines break, on the road above all. The server's news must not end with the first break.</summary>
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
                log.Warning($"The socket does not connect: {exception.Message}");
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

    /// <returns>None when nobody is logged in.</returns>
    /// <exception cref="OperationCanceledException">The game has begun anew meanwhile, and asks by itself.</exception>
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
        // First what lies on this device: whoever logs out must not stay logged in because the line is dead.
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
            log.Warning($"The server did not hear the logout: {exception.Message}");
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
        // A call that is still under way must not end the next game when it fails.
        Session = null;
        messageHubService.UnsubscribeAll(this);
        // The next start opens a line of its own.
        if (HasSocketConnection)
            Socket!.CloseAsync().Forget();
    }

    /// <summary>Whoever waited for the server would tell the next game what he has heard, or that there is no connection.</summary>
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

    /// <summary>Enough to tell two devices apart in a log, and no use for a login.</summary>
    static string GetFingerprint(string deviceId) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(deviceId)), 0, 4);
}
