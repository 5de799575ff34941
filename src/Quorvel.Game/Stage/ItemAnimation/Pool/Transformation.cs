using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.ItemAnimation;

/// <summary>A stored local transform.</summary>
public readonly record struct Transformation(Vector3 LocalPosition, Quaternion LocalRotation, Vector3 LocalScale)
{
    public static Transformation Of(Transform t) => new(t.LocalPosition, t.LocalRotation, t.LocalScale);

    public void ApplyTo(Transform t)
    {
        t.LocalPosition = LocalPosition;
        t.LocalRotation = LocalRotation;
        t.LocalScale = LocalScale;
    }
}
