using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>A row of a long list, as data: what is seen of it is lent to the list while it is in view.</summary>
public interface IDynamicListElement
{
    /// <summary>Filled, and as a rule from a pool.</summary>
    RectTransform AcquireElement();

    void ReleaseElement(RectTransform element);

    /// <summary>Holds until the row has been seen once.</summary>
    Vector2 GetSizeEstimate();
}
