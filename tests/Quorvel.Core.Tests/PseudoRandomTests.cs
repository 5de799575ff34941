using System.Globalization;

namespace Quorvel.Core.Tests;

public class PseudoRandomTests
{
    [Theory]
    [InlineData(0x7EFE6012235D4546, 0x798588A8C7C7EB1E, 949, 19493, 63, 0.9986938765567928)]
    [InlineData(0x8D405092FD0ADD1E, 0x26791B328F2BDC76, 300, 13005, 23, 0.9875701951288179)]
    [InlineData(0x2FAE5F389D6FF977, 0x486DF3832C00E293, 565, 15658, 40, 0.03353265854669185)]
    [InlineData(0xD7522DA7E743381E, 0xE9BEEDD7A48E9F78, 173, 11738, 15, 0.21293914871279873)]
    [InlineData(0x15BAC378274FC595, 0x2200DC32E23B1E16, 265, 12656, 21, 0.8195082766833474)]
    public void Seeds_give_the_same_numbers_in_every_culture(ulong bits, ulong expected, int upTo1000, int upTo20000, int upTo67, double fraction)
    {
        var seed = (long)bits;
        foreach (var culture in new[] { "en-US", "de-DE", "da-DK" })
        {
            CultureInfo.CurrentCulture = new CultureInfo(culture);
            Assert.Equal((long)expected, PseudoRandom.GetLong(seed));
            Assert.Equal(upTo1000, PseudoRandom.GetLongInRange(seed, 0, 1000));
            Assert.Equal(upTo20000, PseudoRandom.GetLongInRange(seed, 10000, 20000));
            Assert.Equal(upTo67, PseudoRandom.GetIntInRange(seed, 5, 67));
            Assert.Equal(fraction, PseudoRandom.GetDouble(seed));
        }
    }

    [Fact]
    public void Negative_ranges_are_truncated_towards_zero()
    {
        var below = Enumerable.Range(0, 20000).Select(seed => PseudoRandom.GetLongInRange(seed, -10, -5)).ToHashSet();
        var around = Enumerable.Range(0, 20000).CountBy(seed => PseudoRandom.GetLongInRange(seed, -3, 3)).ToDictionary();

        Assert.Equal(-5, PseudoRandom.GetLongInRange(0, -10, 10));
        Assert.Equal([-9, -8, -7, -6, -5], below.Order());
        Assert.InRange((double)around[0] / around[1], 1.8, 2.2);
    }

    [Theory]
    [InlineData(0f, 0)]
    [InlineData(0.01f, 1)]
    [InlineData(0.5f, 50)]
    [InlineData(0.99f, 99)]
    [InlineData(1f, 99)]
    public void Each_percent_of_a_probability_wins_one_of_99_draws(float probability, int expected)
    {
        var seeds = Enumerable.Range(0, 5000).ToLookup(seed => PseudoRandom.GetIntInRange(seed, 1, 100));

        Assert.Equal(99, seeds.Count);
        Assert.Equal(expected, seeds.Count(draw => draw.All(seed => PseudoRandom.IsRangeInProbability(seed, probability))));
        Assert.Equal(99 - expected, seeds.Count(draw => !draw.Any(seed => PseudoRandom.IsRangeInProbability(seed, probability))));
    }

    [Fact]
    public void Merged_seeds_depend_on_the_value_and_type_of_their_parts()
    {
        const long seed = 0x7EFE6012235D4546;

        Assert.Equal(0x7EFE6012235D757F, PseudoRandom.MergeSeeds(seed, null, 12345).Seed);
        Assert.Equal(unchecked((long)0x81019FEDDCA2B95E), PseudoRandom.MergeSeeds(-1000, seed).Seed);
        Assert.Equal([3, 4294967295, 0, 0], PseudoRandom.MergeSeeds((ushort)3, uint.MaxValue, (byte)5, LoggerGame.Game_Ui).MergedSeeds);
        Assert.Throws<OverflowException>(() => PseudoRandom.MergeSeeds(ulong.MaxValue));
        Assert.Equal(1099313834, PseudoRandom.GetSeedFromString("abc"));
        Assert.Equal(0, PseudoRandom.GetSeedFromString(null));
    }

    [Fact]
    public void Items_are_drawn_by_weight_and_never_with_a_weight_of_zero()
    {
        (char, int)[] prizes = [('X', 1), ('Y', 0), ('Z', 2)];

        for (var seed = 0; seed < 1000; seed++)
        {
            var expected = PseudoRandom.GetIntInRange(seed, 0, 3) == 0 ? 'X' : 'Z';
            Assert.Equal(expected, PseudoRandom.GetByProbability(seed, prizes));
        }

        Assert.Throws<OverflowException>(() => PseudoRandom.GetByProbability(1, [('A', int.MaxValue), ('B', 1)]));
    }
}
