using Quorvel.Engine;

namespace Quorvel.SceneObjects;

/// <summary>Enlarges its object on screens wider than 16:9, once at the start.</summary>
public sealed class AspectRatioScaler : Component
{
    const float defaultAspectRatio = 16 / 9f;

    protected override void OnStart()
    {
        float aspect = (float)Screen.Width / Screen.Height;
        if (aspect > defaultAspectRatio)
            Transform.LocalScale *= aspect / defaultAspectRatio;
    }
}
