using System.Numerics;

namespace Quorvel.Engine.Tests;

public class GeometryTests
{
    [Theory]
    [InlineData(0, 0, 350)]
    [InlineData(20, 130, 250)]
    [InlineData(200, 30, 40)]
    [InlineData(90, 30, 0)]
    [InlineData(90, 0, 120)]
    [InlineData(-90, 200, 70)]
    public void A_rotation_can_be_restored_from_its_angles(float x, float y, float z)
    {
        var rotation = Maths.FromEuler(new(x, y, z));
        Assert.Equal(1, MathF.Abs(Quaternion.Dot(rotation, Maths.FromEuler(Maths.ToEuler(rotation)))), 1e-5);
    }
}
