using System.Numerics;
using Quorvel.Engine;
using Quorvel.Pools;
using Quorvel.Ui;

namespace Quorvel.Gallery;

/// <summary>Ten thousand cooks and their points.</summary>
sealed class ListPage : Component
{
    const int Rows = 10_000;

    [Authored] DynamicCulledListLayouter list = null!;
    [Authored] SceneObject row = null!;
    SceneObjectPool pool = null!;

    sealed class Cook(ListPage page, int rank) : IDynamicListElement
    {
        public RectTransform AcquireElement()
        {
            var shown = page.pool.GetPooledObject();
            var texts = new List<Text>();
            shown.FindAll(texts);
            texts[0].SetFormatted("{0}", rank);
            texts[1].SetFormatted("Cook {0}", rank * 7919 % 1000);
            texts[2].SetFormatted("{0}", (Rows - rank) * 3);
            return shown.Rect!;
        }

        public void ReleaseElement(RectTransform element) => page.pool.ReturnPooledObject(element.Owner);
        public Vector2 GetSizeEstimate() => new(900, 130);
    }

    protected override void OnStart()
    {
        row.SetActive(false);
        pool = new(null, row, Transform);
        // The list grows upwards, and the best stands on top.
        for (int rank = Rows; rank > 0; rank--)
            list.AddListElement(new Cook(this, rank));
        list.JumpTo(Rows - 1);
    }
}
