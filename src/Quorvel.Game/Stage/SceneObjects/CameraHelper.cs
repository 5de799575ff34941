using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.SceneObjects;

/// <summary>Calculates the view size at which content fits into a part of the screen.</summary>
public static class CameraHelper
{
    /// <param name="relativeSize">The part of the screen, where 1 is all of it.</param>
    public static float GetOrthographicSize(Transform camera, Vector3 targetDimensions, Vector2 relativeSize)
    {
        var local = camera.InverseTransformDirection(ProjectOntoView(camera, targetDimensions));
        return MathF.Max(local.X / relativeSize.X / ScreenAspect, local.Y / relativeSize.Y);
    }

    /// <param name="rectSize">The part of the screen, in pixels.</param>
    public static float GetFrustumHeight(Transform camera, RectF bounds, Vector2 rectSize)
    {
        var relative = rectSize / new Vector2(Screen.Width, Screen.Height);
        return MathF.Max(
            GetOrthographicSize(camera, new(bounds.Width, bounds.Height, 0), relative),
            GetOrthographicSize(camera, new(-bounds.Width, bounds.Height, 0), relative));
    }

    /// <inheritdoc cref="GetFrustumHeight(Transform, RectF, Vector2)"/>
    public static float GetFrustumHeight(Transform camera, IEnumerable<Vector3> points, Vector2 rectSize)
    {
        Vector3 min = new(float.PositiveInfinity), max = new(float.NegativeInfinity);
        foreach (var point in points)
        {
            var local = camera.InverseTransformPoint(ProjectOntoView(camera, point));
            (min, max) = (Vector3.Min(min, local), Vector3.Max(max, local));
        }
        return MathF.Max((max.X - min.X) * Screen.Width / rectSize.X / ScreenAspect, (max.Y - min.Y) * Screen.Height / rectSize.Y);
    }

    static float ScreenAspect => (float)Screen.Width / Screen.Height;

    static Vector3 ProjectOntoView(Transform camera, Vector3 vector) => vector - camera.Forward * Vector3.Dot(vector, camera.Forward);
}
