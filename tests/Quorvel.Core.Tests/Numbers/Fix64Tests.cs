using System.Globalization;
using System.Numerics;
using Newtonsoft.Json;

namespace Quorvel.Core.Tests;

public class Fix64Tests
{
    static readonly BigInteger Unit = BigInteger.One << 32;

    /// <summary>The ends of the range, values around 32-bit boundaries, and random numbers of all magnitudes.</summary>
    static IEnumerable<long> InterestingValues()
    {
        long[] corners =
        [
            0, 1, 2, 3, int.MaxValue, uint.MaxValue - 1, uint.MaxValue, 1L << 31, 1L << 32, (1L << 32) + 1, 3L << 31, 30L << 32,
            1L << 47, (1L << 47) - 1, 1L << 62, (1L << 62) + 1, long.MaxValue - 1, long.MaxValue,
        ];
        foreach (var corner in corners)
        {
            yield return corner;
            yield return -corner;
        }

        yield return long.MinValue;
        var random = new Random(1);
        for (var i = 0; i < 300; i++)
            yield return random.NextInt64() >> random.Next(63) * (i % 2 == 0 ? 1 : -1);
    }

    static long Saturate(BigInteger value) => (long)BigInteger.Clamp(value, long.MinValue, long.MaxValue);

    static BigInteger DivideToNearest(BigInteger dividend, BigInteger divisor)
    {
        var magnitude = ((BigInteger.Abs(dividend) * 2) + BigInteger.Abs(divisor)) / (BigInteger.Abs(divisor) * 2);
        return magnitude * dividend.Sign * divisor.Sign;
    }

    [Fact]
    public void Operations_give_the_exact_result_clamped_to_the_range()
    {
        var values = InterestingValues().ToArray();
        foreach (var a in values)
        {
            foreach (var b in values)
            {
                var (x, y) = (Fix64.FromRaw(a), Fix64.FromRaw(b));
                var exactProduct = (BigInteger)a * b >> 32;
                Check("+", (BigInteger)a + b, x + y);
                Check("-", (BigInteger)a - b, x - y);
                Check("*", exactProduct, x * y);
                Assert.Equal((long)(ulong)(exactProduct & ulong.MaxValue), Fix64.MultiplyUnchecked(x, y).RawValue);
                if (b != 0)
                    Check("/", DivideToNearest(a * Unit, b), x / y);

                void Check(string operation, BigInteger expected, Fix64 actual) =>
                    Assert.True(Saturate(expected) == actual.RawValue, $"{a} {operation} {b}: {Saturate(expected)}, not {actual.RawValue}");
            }

            if (a >= 0)
            {
                var root = (BigInteger)Fix64.Sqrt(Fix64.FromRaw(a)).RawValue;
                Assert.True(root * root <= a * Unit && (root + 1) * (root + 1) > a * Unit, $"√{a}: {root}");
            }
        }

        Assert.Throws<DivideByZeroException>(() => Fix64.One / Fix64.Zero);
    }

    [Theory]
    [InlineData(2.5, 2, 2, 3)]
    [InlineData(3.5, 4, 3, 4)]
    [InlineData(-2.5, -2, -3, -2)]
    [InlineData(-3.5, -4, -4, -3)]
    [InlineData(2.75, 3, 2, 3)]
    [InlineData(-0.25, 0, -1, 0)]
    [InlineData(7, 7, 7, 7)]
    public void Round_sends_halves_to_even_Floor_rounds_down_and_Ceiling_up(double value, int round, int floor, int ceiling)
    {
        var fix = (Fix64)value;
        Assert.Equal((round, floor, ceiling), ((int)Fix64.Round(fix), (int)Fix64.Floor(fix), (int)Fix64.Ceiling(fix)));
        Assert.Equal(floor, (int)fix);
    }

    [Fact]
    public void Conversions_give_the_exact_bits_that_replays_rely_on()
    {
        Assert.Equal(100 * 0.7f, (float)(100 * (Fix64)0.7f), 4);
        Assert.Equal(69, (int)(100 * (Fix64)0.7f));
        Assert.Equal(-3006477056, ((Fix64)(-0.7f)).RawValue);
        Assert.Equal(143165577, (Fix64.One / 30).RawValue);
        Assert.Equal(16777216L << 32, ((Fix64)16777217u).RawValue);
        Assert.Equal(uint.MaxValue, (uint)(Fix64)(-1));
        Assert.Equal(Fix64.MaxValue, (Fix64)float.MaxValue);
        Assert.Equal(Fix64.MinValue, (Fix64)long.MinValue);
    }

    [Theory]
    [InlineData(2, 10, 1024)]
    [InlineData(2, -2, 0.25)]
    [InlineData(-2, 3, -8)]
    [InlineData(9, 0.5, 3)]
    [InlineData(1.15, 7.3, 2.773922)]
    [InlineData(0, 0, 1)]
    [InlineData(10, 40, 2147483648)]
    [InlineData(2, 0.1, 1.071773)]
    [InlineData(0.01, -5, 2147483648)]
    public void Powers(double value, double exponent, double expected) =>
        Assert.Equal(expected, (double)Fix64.Pow((Fix64)value, (Fix64)exponent), 4);

    [Theory]
    [InlineData("en-US")]
    [InlineData("de-DE")]
    [InlineData("da-DK")]
    public void Text_and_JSON_are_alike_in_every_culture_and_lose_no_bits(string culture)
    {
        CultureInfo.CurrentCulture = new CultureInfo(culture);

        Assert.Equal("-1234.5", $"{(Fix64)(-1234.5)}");
        Assert.Equal((Fix64)(-1234.5), Fix64.Parse("-1234.5"));
        Assert.Equal("-1234,50", ((Fix64)(-1234.5)).ToString("F2", new CultureInfo("de-DE")));
        foreach (var raw in InterestingValues())
        {
            var value = Fix64.FromRaw(raw);
            Assert.Equal(value, Fix64.Parse(value.ToString()));
            Assert.Equal(value, JsonConvert.DeserializeObject<Fix64>(JsonConvert.SerializeObject(value)));
        }

        Assert.False(Fix64.TryParse("2147483649", out _));
        Assert.False(Fix64.TryParse("one", out _));
    }
}
