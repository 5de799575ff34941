using System.Globalization;

namespace Quorvel.Core.Tests;

public class TextAndNumberTests
{
    [Theory]
    [InlineData(0.49999999999999994, 1)]
    [InlineData(4503599627370497.0, 4503599627370498)]
    [InlineData(-0.5, 0)]
    [InlineData(-2.5, -2)]
    [InlineData(double.NaN, 0)]
    [InlineData(1e300, long.MaxValue)]
    [InlineData(double.NegativeInfinity, long.MinValue)]
    public void Halves_are_rounded_up(double value, long expected) => Assert.Equal(expected, JavaMath.Round(value));

    [Theory]
    [InlineData("1970-01-01T00:00:00.999Z", 0)]
    [InlineData("1969-12-31T23:59:59.5Z", -1)]
    [InlineData("9999-12-31T23:59:59Z", 253402300799)]
    [InlineData("0001-01-01T00:00:00Z", -62135596800)]
    public void Epoch_seconds_are_rounded_down_and_convert_back(string text, long seconds)
    {
        var date = DateTime.Parse(text, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal);

        Assert.Equal(seconds, date.ToEpochSeconds());
        Assert.Equal(seconds, DateTimeExtensions.FromEpochSeconds(seconds).ToEpochSeconds());
    }

    [Fact]
    public void Times_and_names_have_the_format_used_in_files()
    {
        Assert.Equal("12.5", new DateTime(1_200_005, DateTimeKind.Utc).ToSerializableString());
        Assert.Equal(-1, TimeSpan.FromSeconds(-0.5).TotalSecondsLong());
        Assert.Equal("UnitLevelUp", "unit_level_up".ToCamelCaseInvariant('_'));
        Assert.Throws<ArgumentOutOfRangeException>(() => "unit__up".ToCamelCaseInvariant('_'));
        Assert.Equal("-1/2", new Fraction(-1, 2).ToString());
    }
}
