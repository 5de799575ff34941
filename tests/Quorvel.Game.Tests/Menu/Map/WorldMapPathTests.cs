using System.Numerics;
using Quorvel.Map;

namespace Quorvel.Tests.Map;

public sealed class WorldMapPathTests
{
    [Theory]
    [InlineData(-0.1f, 0, 0)]
    [InlineData(0.25f, 1.75f, 0)]
    [InlineData(0.5f, 3, 0.5f)]
    [InlineData(1.2f, 3, 4)]
    public void Position_moves_along_a_path_at_constant_speed(float share, float right, float up)
    {
        var way = WorldMapPath.Parse("540,710 543,710 543,706");
        Assert.Equal(7, way.Length);
        Assert.Equal(new Vector2(right, up), way.PositionAt(share));
    }

    [Fact]
    public void PositionAt_allocates_no_memory()
    {
        var way = WorldMapPath.Parse("540,710 543,710 543,706");
        way.PositionAt(0.5f);
        Assert.Equal(0, Memory.TakenBy(() =>
        {
            for (int i = 0; i < 60; i++) way.PositionAt(i / 60f);
        }));
    }
}
