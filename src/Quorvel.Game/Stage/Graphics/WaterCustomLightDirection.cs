using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Graphics;

/// <summary>Tells a water's material from where it is lit: the light shines where this object looks.</summary>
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
