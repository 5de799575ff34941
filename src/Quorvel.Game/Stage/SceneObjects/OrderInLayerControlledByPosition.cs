using Quorvel.Engine;

namespace Quorvel.SceneObjects;

/// <summary>Sorts a sprite by its position: the lower it is, the further in front it is drawn.</summary>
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

    /// <summary>Sorting orders per unit of distance.</summary>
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
