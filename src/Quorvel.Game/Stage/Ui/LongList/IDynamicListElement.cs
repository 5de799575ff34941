using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>The data of a row in a long list. It provides the row's visible element while the row is in view.</summary>
public interface IDynamicListElement
{
    /// <summary>Returns the element filled with its content, usually from a pool.</summary>
    RectTransform AcquireElement();

    void ReleaseElement(RectTransform element);

    /// <summary>Used until the row has been in view for the first time.</summary>
    Vector2 GetSizeEstimate();
}
