using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Graphics;

/// <summary>Moves cloud shadows over the ground. The settings are global shader values, shared by all grounds of the scene.</summary>
public sealed class CloudShadowController : Component
{
    const string ShowCloudShadowsKeyword = "_SHOW_CLOUD_SHADOWS";

    [Authored(From = Search.Self)] MeshRenderer ground = null!;
    [Authored] Color color = Color.Black;
    [Authored] Texture shadowTexture = null!;
    [Authored] float textureTiling = 1;

    /// <summary>The cloudless part of the sky: at 1 there are no clouds.</summary>
    [Authored] float cloudiness = 0.5f;
    [Authored] float fuzziness = 0.1f;
    [Authored] Vector2 windSpeed;

    /// <summary>How much fainter thin clouds are than thick ones.</summary>
    [Authored] float transparencyVariation = 0.3f;

    /// <summary>The radius around this object in which there are fewer clouds, and by how much, so that the city is not in the shade.</summary>
    [Authored] float cityRadius, clearingAmount;

    /// <summary>How much faster the upper layer of clouds moves, which makes their shapes change.</summary>
    [Authored] float morphAmount;

    public static bool IsShowingCloudShadows { get; private set; }

    public static void EnableCloudShadows(bool show)
    {
        if (IsShowingCloudShadows == show)
            return;
        IsShowingCloudShadows = show;
        if (show)
            ShadersService.EnableKeyword(ShowCloudShadowsKeyword);
        else
            ShadersService.DisableKeyword(ShowCloudShadowsKeyword);
    }

    [OnEngineStart]
    internal static void Forget() => IsShowingCloudShadows = false;

    protected override void OnStart()
    {
        var area = ground.Bounds;
        ground.Material.SetVector(Material.Id("_GroundArea"), new(area.X, area.Y, area.Width, area.Height));

        // Start with a different sky each time.
        Shaders.SetGlobalFloat("_CloudShadowTimeOffset", Rnd.Range(-1000f, 1000f));
        Shaders.SetGlobalFloat("_CloudShadowUVOffsetX", Rnd.Value);
        Shaders.SetGlobalFloat("_CloudShadowUVOffsetY", Rnd.Value);

        Shaders.SetGlobalVector("_CloudShadowColor", new(color.R, color.G, color.B, color.A));
        Shaders.SetGlobalTexture("_CloudShadowTexture", shadowTexture);
        Shaders.SetGlobalFloat("_CloudShadowTiling", textureTiling);
        Shaders.SetGlobalFloat("_CloudShadowVariation", transparencyVariation);
        Shaders.SetGlobalFloat("_CloudShadowThreshold", cloudiness);
        Shaders.SetGlobalFloat("_CloudShadowSmooth", fuzziness / 2);
        Shaders.SetGlobalFloat("_WindSpeedX", windSpeed.X);
        Shaders.SetGlobalFloat("_WindSpeedY", windSpeed.Y);
        Shaders.SetGlobalFloat("_CloudShadowSecondarySpeed", 1 + morphAmount);
        Shaders.SetGlobalFloat("_CloudCityCenterX", Transform.Position.X);
        Shaders.SetGlobalFloat("_CloudCityCenterY", Transform.Position.Y);
        Shaders.SetGlobalFloat("_CloudCityRadius", cityRadius);
        Shaders.SetGlobalFloat("_CloudCityClearing", clearingAmount);
    }

    protected override void OnEnabled() => EnableCloudShadows(true);
    protected override void OnDisabled() => EnableCloudShadows(false);

    protected override void OnUpdate(float dt) => ground.Enabled = IsShowingCloudShadows;
}
