using System.Numerics;
using Quorvel.Engine;
using Quorvel.Pools;

namespace Quorvel.Ui;

// Lists of uniform rows: copies of one template, which are reused as entries leave and enter the window.
public sealed partial class DynamicCulledListLayouter
{
    /// <summary>The template of a row, for lists that are filled with <see cref="Show"/>.</summary>
    [Authored] SceneObject? template;
    [Inject] readonly Container? container;
    SceneObjectPool? rows;

    /// <summary>Shows one row per entry, with the first on top.</summary>
    public void Show<TRow, TEntry>(IReadOnlyList<TEntry> entries, Action<TRow, TEntry> fill) where TRow : Component
    {
        ClearList();
        template!.SetActive(false);
        rows ??= new(container, template, Transform);
        // The list grows upwards.
        for (int i = entries.Count - 1; i >= 0; i--)
            AddListElement(new Row<TRow, TEntry>(rows, template.Rect!.Size, entries[i], fill));
        if (entries.Count > 0)
            JumpTo(entries.Count - 1);
    }

    sealed class Row<TRow, TEntry>(SceneObjectPool rows, Vector2 size, TEntry entry, Action<TRow, TEntry> fill) : IDynamicListElement
        where TRow : Component
    {
        public RectTransform AcquireElement()
        {
            var row = rows.GetPooledObject();
            fill(row.Get<TRow>()!, entry);
            return row.Rect!;
        }

        public void ReleaseElement(RectTransform element) => rows.ReturnPooledObject(element.Owner);
        public Vector2 GetSizeEstimate() => size;
    }
}
