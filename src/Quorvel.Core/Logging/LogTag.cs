using System.Collections.Concurrent;

namespace Quorvel.Core;

/// <summary>
/// What a log line is about. Every module declares its own enumeration of tags, with members named category, underscore, tag
/// (Game_Boot); this is the one object that stands for such a value, made when it is first used.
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

    /// <summary>The same object, found without boxing the value.</summary>
    public static LogTag Of<TTag>(TTag value) where TTag : notnull => Known<TTag>.Tags.GetOrAdd(value, static value => Of((Enum)(object)value));

    public override string ToString() => Name;

    static class Known<TTag> where TTag : notnull
    {
        public static readonly ConcurrentDictionary<TTag, LogTag> Tags = [];
    }
}
