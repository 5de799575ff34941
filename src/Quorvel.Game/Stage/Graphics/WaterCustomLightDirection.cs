using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Graphics;

/// <summary>Passes the light direction to a water material. The light shines along this object's forward axis.</summary>
public sealed class WaterCustomLightDirection : Component
{
    static readonly int
        x = Material.Id("_CustomLightDirectionX"), y = Material.Id("_CustomLightDirectionY"), z = Material.Id("_CustomLightDirectionZ");

    [Authored] Material? waterMaterial;

    Vector3 told;

    protected override void OnUpdate(float dt)
    {
        var direction = -Transform.Forward;
        if (waterMaterial is null || direction == told)
            return;
        told = direction;
        waterMaterial.SetFloat(x, direction.X);
        waterMaterial.SetFloat(y, direction.Y);
        waterMaterial.SetFloat(z, direction.Z);
    }
}
