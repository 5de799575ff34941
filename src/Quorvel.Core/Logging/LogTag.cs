using System.Collections.Concurrent;

namespace Quorvel.Core;

/// <summary>
/// The subject of a log line. Each module declares its tags in an enumeration, with members named Category_Tag, such as Game_Boot.
/// There is one LogTag per member, created on first use.
/// </summary>
public sealed class LogTag
{
    static readonly ConcurrentDictionary<Enum, LogTag> All = [];

    LogTag(Enum value)
    {
        Value = value;
        Name = value.ToString();
    }

    public Enum Value { get; }
    public string Name { get; }

    public static LogTag Of(Enum value) => All.GetOrAdd(value, static value => new LogTag(value));

    /// <summary>Returns the same object without boxing the value.</summary>
    public static LogTag Of<TTag>(TTag value) where TTag : notnull => Known<TTag>.Tags.GetOrAdd(value, static value => Of((Enum)(object)value));

    public override string ToString() => Name;

    static class Known<TTag> where TTag : notnull
    {
        public static readonly ConcurrentDictionary<TTag, LogTag> Tags = [];
    }
}
