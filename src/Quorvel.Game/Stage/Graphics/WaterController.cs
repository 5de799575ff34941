using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Graphics;

/// <summary>A water surface. Drawn only while part of it is in view; refractions make it glitter.</summary>
public sealed class WaterController : Component
{
    const string WaterUseRefractions = "_WATER_USE_REFRACTIONS";

    /// <summary>The distance between the spheres whose visibility is tracked, and their radius.</summary>
    const float Step = 2;

    [Authored(From = Search.Self)] MeshRenderer surface = null!;
    [Authored] Texture waves = null!;
    [Authored] Material still = null!, glittering = null!;

    /// <summary>Created in OnStart, because templates are constructed as well but never get OnDestroyed.</summary>
    VisibilityGroup? places;
    int visiblePlaces;

    public bool IsUsingRefractions { get; private set; }

    protected override void OnStart()
    {
        surface.Texture = waves;
        var bounds = surface.Bounds;
        List<(Vector3, float)> spheres = [];
        for (float x = bounds.X; x < bounds.XMax; x += Step)
        {
            for (float y = bounds.Y; y < bounds.YMax; y += Step)
                spheres.Add((new(x, y, Transform.Position.Z), Step));
        }
        places = new() { Camera = Cameras.Main, Spheres = spheres };
        places.Changed += OnVisibilityChanged;
        surface.Enabled = false;
        SetUseRefractions(false);
    }

    protected override void OnDestroyed()
    {
        places?.Dispose();
        Shaders.DisableKeyword(WaterUseRefractions);
    }

    public void SetUseRefractions(bool on)
    {
        IsUsingRefractions = on;
        surface.SharedMaterial = on ? glittering : still;
        UpdateKeyword();
    }

    void OnVisibilityChanged(int place, bool isVisible)
    {
        visiblePlaces += isVisible ? 1 : -1;
        if (surface.Enabled == visiblePlaces > 0)
            return;
        surface.Enabled = visiblePlaces > 0;
        UpdateKeyword();
    }

    void UpdateKeyword()
    {
        if (IsUsingRefractions && surface.Enabled)
            Shaders.EnableKeyword(WaterUseRefractions);
        else
            Shaders.DisableKeyword(WaterUseRefractions);
    }
}
