namespace Quorvel.Engine;

public enum ShadowMode { None, Hard, All }
public enum ShadowResolution { Low, Medium, High, VeryHigh }
public enum AnisotropicFiltering { Off, On, Forced }

/// <summary>Settings that the debug tools show and change. A flat world has no use for them: they are kept, without effect.</summary>
public static class Quality
{
    public static int Level { get; set; } = 5;
    public static ShadowMode Shadows { get; set; } = ShadowMode.All;
    public static ShadowResolution ShadowResolution { get; set; } = ShadowResolution.Medium;
    public static AnisotropicFiltering AnisotropicFiltering { get; set; } = AnisotropicFiltering.On;

    /// <summary>Levels of detail that every texture leaves out.</summary>
    public static int TextureLimit { get; set; }
}
