using System.Globalization;
using System.Runtime.CompilerServices;

namespace Quorvel.Core;

/// <summary>The compiler's handler for interpolated log messages. Formats them culture-invariantly, and only if a sink wants the line.</summary>
/// <typeparam name="TSource">A tag enumeration, or <see cref="LocalLogger"/>.</typeparam>
[InterpolatedStringHandler]
public ref struct LogText<TLevel, TSource>
    where TLevel : struct, ILogLevel
    where TSource : notnull
{
    DefaultInterpolatedStringHandler text;

    public LogText(int literalLength, int formattedCount, TSource source, out bool isWanted)
    {
        isWanted = CoreLogger.IsWanted(TLevel.Level, source is LocalLogger logger ? logger.Tag : LogTag.Of(source));
        IsWanted = isWanted;
        if (isWanted)
            text = new DefaultInterpolatedStringHandler(literalLength, formattedCount, CultureInfo.InvariantCulture);
    }

    internal bool IsWanted { get; }

    public void AppendLiteral(string value) => text.AppendLiteral(value);
    public void AppendFormatted<T>(T value) => text.AppendFormatted(value);
    public void AppendFormatted<T>(T value, string? format) => text.AppendFormatted(value, format);
    public void AppendFormatted<T>(T value, int alignment) => text.AppendFormatted(value, alignment);
    public void AppendFormatted<T>(T value, int alignment, string? format) => text.AppendFormatted(value, alignment, format);
    public void AppendFormatted(ReadOnlySpan<char> value) => text.AppendFormatted(value);

    internal string Take() => text.ToStringAndClear();
}
