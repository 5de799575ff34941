namespace Quorvel.Data;

/// <summary>The base of every record that a game server, or the offline stand-in for one, exchanges with the game.</summary>
public abstract class NakamaMessage;

/// <summary>Asks for a typed reply.</summary>
public abstract class NakamaRequest : NakamaMessage
{
    /// <summary>Stamped when the request is sent, in UTC.</summary>
    public DateTime ExecutionTime;
}

public abstract class NakamaResponse : NakamaMessage;

/// <summary>Says something and waits for nothing.</summary>
public abstract class NakamaFireAndForget : NakamaMessage;

/// <summary>A record of data: a definition, a state or a push. Only these travel in a <see cref="PackedDto"/>.</summary>
public abstract class NakamaDto : NakamaMessage;

/// <summary>One record of any known kind: its class name and its JSON.</summary>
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
