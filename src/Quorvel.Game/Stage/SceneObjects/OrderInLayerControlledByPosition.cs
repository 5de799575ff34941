using Quorvel.Engine;

namespace Quorvel.SceneObjects;

/// <summary>Draws a picture the further in front the lower it stands, as people on a slope are seen.</summary>
public sealed class OrderInLayerControlledByPosition : Component
{
    public enum Axis
    {
        Horizontal = 0,
        Vertical = 1,
    }

    [Authored(From = Search.Self)] SpriteRenderer targetSprite = null!;
    [Authored(From = Search.Self)] Transform sourceTransform = null!;
    [Authored] int startValue;

    /// <summary>Places in the order for one unit of the way.</summary>
    [Authored] int sortingStep = 100;
    [Authored] bool useLocalPosition;
    [Authored] Axis sourceAxis = Axis.Vertical;

    protected override void OnUpdate(float dt)
    {
        var position = useLocalPosition ? sourceTransform.LocalPosition : sourceTransform.Position;
        float along = sourceAxis == Axis.Horizontal ? position.X : position.Y;
        targetSprite.SortingOrder = (int)-(startValue + along * sortingStep);
    }
}
