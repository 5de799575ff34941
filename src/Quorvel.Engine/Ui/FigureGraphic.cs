namespace Quorvel.Engine;

/// <summary>Draws the renderers below it as part of a canvas, in the order of its graphics. No camera may render the layer of these objects, or they are drawn twice.</summary>
public sealed class FigureGraphic : Graphic
{
    readonly List<Renderer> renderers = [];

    internal override void Draw(DrawList list, float alpha)
    {
        if (alpha <= 0) return;
        renderers.Clear();
        Owner.FindAll(renderers);
        renderers.Sort(static (a, b) => Compare(a, b));
        list.Opacity = alpha;
        try
        {
            foreach (var r in renderers)
                if (r.Enabled) ((IDrawEntry)r).Draw(list);
        }
        finally { list.Opacity = 1; }
    }

    /// <summary>The order in which a camera draws renderers that lie in one plane.</summary>
    static int Compare(IDrawEntry a, IDrawEntry b) =>
        a.SortingLayer != b.SortingLayer ? a.SortingLayer.CompareTo(b.SortingLayer)
        : a.SortingOrder != b.SortingOrder ? a.SortingOrder.CompareTo(b.SortingOrder)
        : ((EngineObject)a).InstanceId.CompareTo(((EngineObject)b).InstanceId);
}
