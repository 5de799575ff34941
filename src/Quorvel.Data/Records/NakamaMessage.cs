namespace Quorvel.Data;

/// <summary>The base of all records exchanged with a game server or its offline replacement.</summary>
public abstract class NakamaMessage;

/// <summary>A request with a typed response.</summary>
public abstract class NakamaRequest : NakamaMessage
{
    /// <summary>Set when the request is sent, in UTC.</summary>
    public DateTime ExecutionTime;
}

public abstract class NakamaResponse : NakamaMessage;

/// <summary>A message without a response.</summary>
public abstract class NakamaFireAndForget : NakamaMessage;

/// <summary>A record of data: a definition, a state or a push. Only these can be in a <see cref="PackedDto"/>.</summary>
public abstract class NakamaDto : NakamaMessage;

/// <summary>A record of any known class, as its class name and its JSON.</summary>
public sealed class PackedDto
{
    public string? typeUid;
    public string? data;
}

/// <summary>A unique id in its hyphenated form.</summary>
public sealed class UUID : NakamaMessage
{
    public string? Value;
}
