using System.Globalization;
using Quorvel.Core;

namespace Quorvel.Data.Tests;

public class PlayerTests
{
    [Theory]
    [InlineData("en-US")]
    [InlineData("de-DE")]
    [InlineData("da-DK")]
    public void Players_have_the_same_order_in_every_language(string culture)
    {
        var before = CultureInfo.CurrentCulture;
        try
        {
            CultureInfo.CurrentCulture = new CultureInfo(culture);
            PlayerId[] ids = [new("OFFLINE"), new("aa"), new("A"), new("Bot"), new("a"), new("z")];
            Assert.Equal(["A", "Bot", "OFFLINE", "a", "aa", "z"], ids.Order().Select(id => id.Value));
        }
        finally
        {
            CultureInfo.CurrentCulture = before;
        }
    }

    [Fact]
    public void Player_ids_are_compared_by_value_and_seed_random_draws()
    {
        var id = new PlayerId("OFFLINE");
        Assert.True(id == new PlayerId("OFFLINE"));
        Assert.True(id != new PlayerId("offline"));
        Assert.Equal(PseudoRandom.GetSeedFromString("OFFLINE"), id.GetRandomSeed());
        Assert.Equal(PlayerId.Invalid, new PlayerId(""));
        Assert.NotEqual(PlayerId.Invalid, default);
    }

    [Fact]
    public void Days_change_at_midnight()
    {
        var world = new PlayerWorld();
        var players = new PlayersDataProvider(world.Players, world.Time);
        players.GetOwnPlayer().RegistrationDate = world.UtcNow.AddMinutes(-1);
        players.GetOwnPlayer().LastLogin = world.UtcNow.AddMinutes(1);
        Assert.Equal(1, players.GetDaysSinceRegistration());
        Assert.False(players.IsFirstLoginToday());

        world.Wait(24 * 60 * 60);
        Assert.Equal(2, players.GetDaysSinceRegistration());
        Assert.True(players.IsFirstLoginToday());
    }
}
