using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.InputRestrictions;

/// <summary>Checks touches and finds the ground below them.</summary>
public static class InteractionHelper
{
    static LayerMask GroundLayerMask => LayerMask.Of("Ground");

    /// <summary>Finds the ground at a point on the screen.</summary>
    public static bool GetRaycastHitAtScreenPosition(Vector2 screenPosition, Camera camera, out AreaHit raycastHit) =>
        HitAreas.Pick(camera, screenPosition, GroundLayerMask, out raycastHit);

    /// <summary>Returns the origin if there is no ground at that point.</summary>
    public static Vector3 GetGroundPositionAtScreenPosition(Vector2 screenPosition, Camera camera) =>
        GetRaycastHitAtScreenPosition(screenPosition, camera, out var hit) ? hit.Point : Vector3.Zero;

    /// <inheritdoc cref="GetGroundPositionAtScreenPosition"/>
    public static Vector3 GetGroundPositionUnderFinger(Finger finger, Camera camera) =>
        GetGroundPositionAtScreenPosition(finger.ScreenPosition, camera);

    /// <summary>True unless exactly <paramref name="count"/> fingers touch the screen and none of them started over the interface.</summary>
    public static bool ShouldIgnoreInput(IReadOnlyList<Finger> fingers, int count = 1)
    {
        if (fingers.Count != count)
            return true;
        for (var i = 0; i < count; i++)
        {
            if (fingers[i].StartedOverGui || fingers[i].StartedOverWorldSpaceGui)
                return true;
        }

        return false;
    }
}
