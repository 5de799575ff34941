using System.Collections.Concurrent;
using System.Net;
using System.Net.WebSockets;
using System.Text;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Quorvel.Tests.Online;

/// <summary>A minimal game server for testing the client, on a random loopback address.</summary>
sealed class LittleServer : IDisposable
{
    public const string Key = "Ladle_Of_The_Tests";

    /// <summary>Used instead of a status: the request is never answered.</summary>
    public const int Silence = 0;

    readonly HttpListener listener = new();
    readonly ConcurrentQueue<WebSocket> sockets = new();
    readonly ConcurrentDictionary<string, DateTimeOffset> sessions = new();

    public LittleServer()
    {
        Host = $"127.{Random.Shared.Next(1, 255)}.{Random.Shared.Next(255)}.{Random.Shared.Next(1, 255)}";
        listener.Prefixes.Add($"http://{Host}:7350/");
        listener.Start();
        _ = Listen();
    }

    public string Host { get; }

    /// <summary>The requests in order of arrival, with path and body.</summary>
    public ConcurrentQueue<(string Path, string Body)> Asked { get; } = new();

    /// <summary>Returns the answer to a procedure's id and payload. A status other than 200 refuses the call.</summary>
    public Func<string, string, (int Status, string Payload)> Answer { get; set; } = (_, _) => (200, "{}");

    public bool RefusesLogins { get; set; }
    public bool RefusesToRenew { get; set; }
    public TimeSpan SessionLength { get; set; } = TimeSpan.FromHours(1);

    /// <summary>Becomes true a moment after the client has noticed its connection.</summary>
    public bool HasSocket => !sockets.IsEmpty;

    public int CountOf(string path) => Asked.Count(one => one.Path == path);

    public void Notify(int code, string content) => Send(new
    {
        notifications = new
        {
            notifications = new[] { new { id = Guid.NewGuid(), subject = "", content, code, create_time = "2026-01-01T12:00:00Z", persistent = false } },
        },
    });

    public void BreakSockets()
    {
        while (sockets.TryDequeue(out var socket))
            socket.Dispose();
    }

    public void Dispose()
    {
        BreakSockets();
        listener.Close();
    }

    void Send(object message)
    {
        foreach (var socket in sockets)
            socket.SendAsync(Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(message)), WebSocketMessageType.Text, true, default).Wait();
    }

    async Task Listen()
    {
        try
        {
            while (true)
                _ = Serve(await listener.GetContextAsync());
        }
        catch (Exception e) when (e is HttpListenerException or ObjectDisposedException)
        {
            // The server was closed.
        }
    }

    async Task Serve(HttpListenerContext context)
    {
        string path = context.Request.Url!.AbsolutePath;
        using var reader = new StreamReader(context.Request.InputStream);
        string body = context.Request.IsWebSocketRequest ? "" : await reader.ReadToEndAsync();
        Asked.Enqueue((path, body));
        if (context.Request.IsWebSocketRequest && sessions.GetValueOrDefault(context.Request.QueryString["token"] ?? "") > DateTimeOffset.UtcNow)
        {
            await Hold((await context.AcceptWebSocketAsync(null)).WebSocket);
            return;
        }

        var (status, answer) = path switch
        {
            "/ws" => (401, ""),
            "/v2/account/authenticate/device" when RefusesLogins || !KnowsKey(context) => (401, """{"message":"Who are you?","code":16}"""),
            "/v2/account/authenticate/device" => (200, Session()),
            "/v2/account/session/refresh" => RefusesToRenew ? (401, """{"message":"Too late.","code":16}""") : (200, Session()),
            _ when path.StartsWith("/v2/rpc/", StringComparison.Ordinal) => Call(path["/v2/rpc/".Length..], body),
            _ => (200, "{}"),
        };
        if (status == Silence)
            return;
        context.Response.StatusCode = status;
        await context.Response.OutputStream.WriteAsync(Encoding.UTF8.GetBytes(answer));
        context.Response.Close();
    }

    static bool KnowsKey(HttpListenerContext context) =>
        context.Request.Headers["Authorization"] == "Basic " + Convert.ToBase64String(Encoding.UTF8.GetBytes(Key + ":"));

    (int, string) Call(string id, string body)
    {
        var (status, payload) = Answer(id, JToken.Parse(body).Value<string>()!);
        return (status, status == 200 ? JsonConvert.SerializeObject(new { id, payload }) : $$"""{"message":"{{payload}}","code":13}""");
    }

    string Session()
    {
        var until = DateTimeOffset.UtcNow + SessionLength;
        string Token(DateTimeOffset end) => string.Join('.', new object[]
        {
            new { alg = "HS256" },
            new { uid = "player-1", usn = "Rosalind", exp = end.ToUnixTimeSeconds() },
            new { signed = Guid.NewGuid() },
        }.Select(part => Convert.ToBase64String(Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(part))).TrimEnd('=').Replace('+', '-').Replace('/', '_')));
        string token = Token(until);
        sessions[token] = until;
        return JsonConvert.SerializeObject(new { created = true, token, refresh_token = Token(until.AddDays(1)) });
    }

    async Task Hold(WebSocket socket)
    {
        sockets.Enqueue(socket);
        var buffer = new byte[1024];
        try
        {
            while ((await socket.ReceiveAsync(buffer, default)).MessageType != WebSocketMessageType.Close) { }
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, default);
        }
        catch (Exception e) when (e is WebSocketException or ObjectDisposedException or OperationCanceledException)
        {
            // The connection broke, as intended by some tests.
        }
    }
}
