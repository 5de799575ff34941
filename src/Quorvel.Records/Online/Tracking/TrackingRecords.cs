using Quorvel.Data;

namespace Quorvel.Records;

public enum TrackingEventScope
{
    User = 0,
    System = 1,
}

public enum TrackingSnippetType
{
    Register = 0,
    Ingame = 1,
}

public sealed class TrackingEventDto : NakamaDto
{
    public string? EventType;
    public string? EventName;
    public TrackingEventScope EventScope;
    public Dictionary<string, string> Payload = [];
    public string? SchemaVersion;
    public bool IsBotEvent;
}

public sealed class TrackingSnippetRequest : NakamaRequest
{
    public TrackingSnippetType Type;
}

public sealed class TrackingSnippetResponse : NakamaResponse
{
    public string? Snippet;
}
