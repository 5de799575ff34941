using System.Globalization;
using System.Numerics;
using System.Runtime.CompilerServices;
using Newtonsoft.Json;

namespace Quorvel.Core;

/// <summary>
/// A signed number with 32 fractional bits. The battle computes in it, so that a fight replays bit for bit on every machine:
/// results that leave the range stay at its end, products drop their low bits, quotients go to the nearest value.
/// </summary>
[JsonConverter(typeof(Fix64JsonConverter))]
public readonly struct Fix64 : IEquatable<Fix64>, IComparable<Fix64>, ISpanFormattable
{
    const int FractionBits = 32;
    const long RawOne = 1L << FractionBits;
    const long FractionMask = RawOne - 1;

    // Ten decimals tell any two neighbouring values apart, so a written number reads back as itself.
    const string DefaultFormat = "0.##########";

    readonly long raw;

    Fix64(long raw) => this.raw = raw;

    public static Fix64 Zero => default;
    public static Fix64 One => new(RawOne);
    public static Fix64 Half => new(RawOne / 2);
    public static Fix64 MaxValue => new(long.MaxValue);
    public static Fix64 MinValue => new(long.MinValue);

    /// <summary>The value times 2^32: what files hold and hashes are made of.</summary>
    public long RawValue => raw;

    public static Fix64 FromRaw(long rawValue) => new(rawValue);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Fix64 operator +(Fix64 left, Fix64 right)
    {
        var sum = left.raw + right.raw;
        return ((left.raw ^ sum) & (right.raw ^ sum)) < 0 ? Limit(left.raw) : new Fix64(sum);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Fix64 operator -(Fix64 left, Fix64 right)
    {
        var difference = left.raw - right.raw;
        return ((left.raw ^ right.raw) & (left.raw ^ difference)) < 0 ? Limit(left.raw) : new Fix64(difference);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Fix64 operator *(Fix64 left, Fix64 right)
    {
        var high = Math.BigMul(left.raw, right.raw, out var low);
        return high != (int)high ? Limit(high) : new Fix64((high << FractionBits) | (long)((ulong)low >> FractionBits));
    }

    public static Fix64 operator /(Fix64 left, Fix64 right)
    {
        if (right.raw == 0)
            throw new DivideByZeroException();

        var divisor = Magnitude(right.raw);
        var (whole, rest) = Math.DivRem(Magnitude(left.raw), divisor);
        var sign = left.raw ^ right.raw;
        if (whole > int.MaxValue)
            return Limit(sign);

        var quotient = (whole << FractionBits) + DivideRest(rest, divisor);
        if (quotient > long.MaxValue)
            return Limit(sign);

        return new Fix64(sign < 0 ? -(long)quotient : (long)quotient);
    }

    public static Fix64 operator -(Fix64 value) => value.raw == long.MinValue ? MaxValue : new Fix64(-value.raw);

    public static bool operator ==(Fix64 left, Fix64 right) => left.raw == right.raw;
    public static bool operator !=(Fix64 left, Fix64 right) => left.raw != right.raw;
    public static bool operator <(Fix64 left, Fix64 right) => left.raw < right.raw;
    public static bool operator >(Fix64 left, Fix64 right) => left.raw > right.raw;
    public static bool operator <=(Fix64 left, Fix64 right) => left.raw <= right.raw;
    public static bool operator >=(Fix64 left, Fix64 right) => left.raw >= right.raw;

    public static implicit operator Fix64(int value) => new((long)value << FractionBits);

    public static explicit operator Fix64(long value) =>
        value != (int)value ? Limit(value) : new Fix64(value << FractionBits);

    /// <summary>Through single precision, like every tick count that becomes a time: above 2^24 the low bits go.</summary>
    public static explicit operator Fix64(uint value) => (Fix64)(float)value;

    public static explicit operator Fix64(float value) => new((long)(value * (float)RawOne));
    public static explicit operator Fix64(double value) => new((long)(value * RawOne));

    /// <summary>The whole part, towards minus infinity.</summary>
    public static explicit operator int(Fix64 value) => (int)(value.raw >> FractionBits);

    /// <summary>The whole part; a negative one wraps around.</summary>
    public static explicit operator uint(Fix64 value) => (uint)(value.raw >> FractionBits);

    /// <summary>The whole part, towards minus infinity.</summary>
    public static explicit operator long(Fix64 value) => value.raw >> FractionBits;

    public static explicit operator float(Fix64 value) => value.raw * (1f / RawOne);
    public static explicit operator double(Fix64 value) => value.raw * (1d / RawOne);
    public static explicit operator decimal(Fix64 value) => value.raw / (decimal)RawOne;

    /// <summary>The product without the look at the range: for factors that are known to be small.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static Fix64 MultiplyUnchecked(Fix64 left, Fix64 right)
    {
        var high = Math.BigMul(left.raw, right.raw, out var low);
        return new Fix64((high << FractionBits) | (long)((ulong)low >> FractionBits));
    }

    public static Fix64 Abs(Fix64 value) => value.raw < 0 ? -value : value;
    public static Fix64 Min(Fix64 left, Fix64 right) => left.raw < right.raw ? left : right;
    public static Fix64 Max(Fix64 left, Fix64 right) => left.raw > right.raw ? left : right;
    public static Fix64 Clamp(Fix64 value, Fix64 min, Fix64 max) => new(Math.Clamp(value.raw, min.raw, max.raw));

    public static Fix64 Floor(Fix64 value) => new(value.raw & ~FractionMask);

    public static Fix64 Ceiling(Fix64 value) => (value.raw & FractionMask) == 0 ? value : Floor(value) + One;

    /// <summary>The nearest whole number; a half goes to the even one.</summary>
    public static Fix64 Round(Fix64 value)
    {
        var whole = Floor(value);
        var fraction = value.raw & FractionMask;
        var isOdd = (whole.raw & RawOne) != 0;
        return fraction > RawOne / 2 || (fraction == RawOne / 2 && isOdd) ? whole + One : whole;
    }

    /// <summary>The largest value whose square does not pass the given one.</summary>
    public static Fix64 Sqrt(Fix64 value)
    {
        if (value.raw < 0)
            throw new ArgumentOutOfRangeException(nameof(value), value, "A negative number has no square root.");

        // Double precision may be off by one unit; the exact squares decide.
        var square = (UInt128)(ulong)value.raw << FractionBits;
        var root = (ulong)Math.Sqrt((double)value.raw * RawOne);
        while ((UInt128)root * root > square)
            root--;
        while ((UInt128)(root + 1) * (root + 1) <= square)
            root++;
        return new Fix64((long)root);
    }

    /// <summary>Whole exponents multiply; the fraction of an exponent is made of square roots.</summary>
    public static Fix64 Pow(Fix64 value, Fix64 exponent)
    {
        // Turned over first: a power that gets too large or too small on the way would leave nothing to divide by.
        if (exponent.raw < 0)
            return Pow(One / value, -exponent);

        var fraction = exponent.raw & FractionMask;
        if (fraction != 0 && value.raw < 0)
            throw new ArgumentOutOfRangeException(nameof(value), value, "A negative number has whole powers only.");

        var result = One;
        var factor = value;
        for (var whole = (int)exponent; whole > 0; whole >>= 1)
        {
            if ((whole & 1) != 0)
                result *= factor;
            if (whole > 1)
                factor *= factor;
        }

        factor = value;
        for (var bit = RawOne / 2; fraction != 0; bit >>= 1)
        {
            factor = Sqrt(factor);
            if ((fraction & bit) == 0)
                continue;

            result *= factor;
            fraction -= bit;
        }

        return result;
    }

    /// <summary>Reads a number as files write it: a point before the decimals, whatever the machine's language.</summary>
    public static Fix64 Parse(ReadOnlySpan<char> text) =>
        TryParse(text, out var value) ? value : throw new FormatException($"'{text}' is no number between {MinValue} and {MaxValue}.");

    public static bool TryParse(ReadOnlySpan<char> text, out Fix64 value)
    {
        value = default;
        if (!decimal.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)
            || Math.Abs(number) > -(decimal)MinValue)
            return false;

        number = Math.Round(number * RawOne);
        if (number > long.MaxValue)
            return false;

        value = new Fix64((long)number);
        return true;
    }

    public bool Equals(Fix64 other) => raw == other.raw;
    public override bool Equals(object? obj) => obj is Fix64 other && raw == other.raw;
    public override int GetHashCode() => raw.GetHashCode();
    public int CompareTo(Fix64 other) => raw.CompareTo(other.raw);

    public override string ToString() => ToString(null, null);

    /// <summary>Without a provider the text is the same in every language; a screen names the player's culture.</summary>
    public string ToString(string? format, IFormatProvider? formatProvider) =>
        ((decimal)this).ToString(
            string.IsNullOrEmpty(format) ? DefaultFormat : format,
            formatProvider ?? CultureInfo.InvariantCulture);

    public bool TryFormat(Span<char> destination, out int charsWritten, ReadOnlySpan<char> format, IFormatProvider? provider) =>
        ((decimal)this).TryFormat(
            destination,
            out charsWritten,
            format.IsEmpty ? DefaultFormat : format,
            provider ?? CultureInfo.InvariantCulture);

    static Fix64 Limit(long sign) => new(sign < 0 ? long.MinValue : long.MaxValue);

    static ulong Magnitude(long value) => (ulong)(value < 0 ? -value : value);

    /// <summary>rest × 2^32 ÷ divisor, to the nearest; rest is below the divisor.</summary>
    static ulong DivideRest(ulong rest, ulong divisor)
    {
        if (divisor <= uint.MaxValue)
            return ((rest << FractionBits) + (divisor >> 1)) / divisor;

        // One step of a long division with digits of 32 bits: the upper digit of the divisor guesses, the lower one corrects.
        var shift = BitOperations.LeadingZeroCount(divisor);
        divisor <<= shift;
        rest <<= shift;
        var upper = divisor >> FractionBits;
        var lower = divisor & uint.MaxValue;
        var (quotient, remainder) = Math.DivRem(rest, upper);
        while (remainder <= uint.MaxValue && (quotient > uint.MaxValue || quotient * lower > remainder << FractionBits))
        {
            quotient--;
            remainder += upper;
        }

        var left = (rest << FractionBits) - (quotient * divisor);
        return left >= divisor - left ? quotient + 1 : quotient;
    }
}
