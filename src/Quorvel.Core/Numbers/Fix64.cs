using System.Globalization;
using System.Numerics;
using System.Runtime.CompilerServices;
using Newtonsoft.Json;

namespace Quorvel.Core;

/// <summary>
/// A signed fixed-point number with 32 fractional bits. Battles compute with it, so that they replay identically on every machine.
/// Results saturate; products are rounded down, quotients to the nearest value.
/// </summary>
[JsonConverter(typeof(Fix64JsonConverter))]
public readonly struct Fix64 : IEquatable<Fix64>, IComparable<Fix64>, ISpanFormattable
{
    const int FractionBits = 32;
    const long RawOne = 1L << FractionBits;
    const long FractionMask = RawOne - 1;

    // Ten decimals distinguish any two neighbouring values, so numbers survive a round trip through text.
    const string DefaultFormat = "0.##########";

    readonly long raw;

    Fix64(long raw) => this.raw = raw;

    public static Fix64 Zero => default;
    public static Fix64 One => new(RawOne);
    public static Fix64 Half => new(RawOne / 2);
    public static Fix64 MaxValue => new(long.MaxValue);
    public static Fix64 MinValue => new(long.MinValue);

    /// <summary>The value times 2^32, as stored in files and used in hashes.</summary>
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

    /// <summary>Converts through single precision, as tick counts do wherever they become times: values above 2^24 lose low bits.</summary>
    public static explicit operator Fix64(uint value) => (Fix64)(float)value;

    public static explicit operator Fix64(float value) => new((long)(value * (float)RawOne));
    public static explicit operator Fix64(double value) => new((long)(value * RawOne));

    /// <summary>Rounds towards negative infinity.</summary>
    public static explicit operator int(Fix64 value) => (int)(value.raw >> FractionBits);

    /// <summary>Rounds towards negative infinity; negative results wrap around.</summary>
    public static explicit operator uint(Fix64 value) => (uint)(value.raw >> FractionBits);

    /// <summary>Rounds towards negative infinity.</summary>
    public static explicit operator long(Fix64 value) => value.raw >> FractionBits;

    public static explicit operator float(Fix64 value) => value.raw * (1f / RawOne);
    public static explicit operator double(Fix64 value) => value.raw * (1d / RawOne);
    public static explicit operator decimal(Fix64 value) => value.raw / (decimal)RawOne;

    /// <summary>Multiplies without an overflow check, for factors that are known to be small.</summary>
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

    /// <summary>Rounds to the nearest integer, and halves to the even one.</summary>
    public static Fix64 Round(Fix64 value)
    {
        var whole = Floor(value);
        var fraction = value.raw & FractionMask;
        var isOdd = (whole.raw & RawOne) != 0;
        return fraction > RawOne / 2 || (fraction == RawOne / 2 && isOdd) ? whole + One : whole;
    }

    /// <summary>The square root, rounded down.</summary>
    public static Fix64 Sqrt(Fix64 value)
    {
        if (value.raw < 0)
            throw new ArgumentOutOfRangeException(nameof(value), value, "A negative number has no square root.");

        // Double precision may be off by one unit, so the exact squares are compared.
        var square = (UInt128)(ulong)value.raw << FractionBits;
        var root = (ulong)Math.Sqrt((double)value.raw * RawOne);
        while ((UInt128)root * root > square)
            root--;
        while ((UInt128)(root + 1) * (root + 1) <= square)
            root++;
        return new Fix64((long)root);
    }

    /// <summary>Computes the whole part of the exponent by repeated squaring, and its fraction from square roots.</summary>
    public static Fix64 Pow(Fix64 value, Fix64 exponent)
    {
        // Inverts the base, not the result: the power may saturate or drop to zero on the way.
        if (exponent.raw < 0)
            return Pow(One / value, -exponent);

        var fraction = exponent.raw & FractionMask;
        if (fraction != 0 && value.raw < 0)
            throw new ArgumentOutOfRangeException(nameof(value), value, "A negative number can only be raised to a whole power.");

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

    /// <summary>Parses a number in the invariant culture.</summary>
    public static Fix64 Parse(ReadOnlySpan<char> text) =>
        TryParse(text, out var value) ? value : throw new FormatException($"'{text}' is not a number between {MinValue} and {MaxValue}.");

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

    /// <summary>Formats in the invariant culture by default; texts on screen pass the player's culture.</summary>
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

    /// <summary>rest × 2^32 ÷ divisor, rounded to nearest. The rest must be less than the divisor.</summary>
    static ulong DivideRest(ulong rest, ulong divisor)
    {
        if (divisor <= uint.MaxValue)
            return ((rest << FractionBits) + (divisor >> 1)) / divisor;

        // One step of a long division with 32-bit digits: the divisor's upper digit gives an estimate, its lower digit corrects it.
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
