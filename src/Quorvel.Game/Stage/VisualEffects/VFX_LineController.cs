using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.VisualEffects;

/// <summary>Draws a line through a list of objects.</summary>
sealed class VFX_LineController : Component
{
    [Authored(From = Search.Self)] LineRenderer targetLine = null!;
    [Authored] List<Transform> positionObjects = [];
    [Authored] Vector3 offset;

    protected override void OnLateUpdate(float dt)
    {
        for (int i = 0; i < positionObjects.Count && i < targetLine.PointCount; i++)
            targetLine.SetPoint(i, positionObjects[i].Position + offset);
    }
}
