namespace Quorvel.Engine;

public enum ShadowMode { None, Hard, All }
public enum ShadowResolution { Low, Medium, High, VeryHigh }
public enum AnisotropicFiltering { Off, On, Forced }

/// <summary>Settings that the debug tools show and change. They have no effect, since the game is two-dimensional.</summary>
public static class Quality
{
    public static int Level { get; set; } = 5;
    public static ShadowMode Shadows { get; set; } = ShadowMode.All;
    public static ShadowResolution ShadowResolution { get; set; } = ShadowResolution.Medium;
    public static AnisotropicFiltering AnisotropicFiltering { get; set; } = AnisotropicFiltering.On;

    /// <summary>The number of mipmap levels that every texture skips.</summary>
    public static int TextureLimit { get; set; }
}
