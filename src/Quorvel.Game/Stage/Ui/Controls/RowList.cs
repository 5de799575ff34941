using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>Shows one copy of its template per entry. Spare rows are deactivated, not destroyed: destroyed ones would count in the layout until the end of the frame.</summary>
public sealed class RowList : UiBehaviour
{
    [Authored] SceneObject template = null!;
    [Inject] readonly Container container = null!;
    readonly List<SceneObject> rows = [];

    public void Show<TRow, TEntry>(IReadOnlyList<TEntry> entries, Action<TRow, TEntry> fill) where TRow : Component
    {
        while (rows.Count < entries.Count)
            rows.Add(container.Instantiate(template, Transform));
        for (int i = 0; i < rows.Count; i++)
        {
            rows[i].SetActive(i < entries.Count);
            if (i < entries.Count)
                fill(rows[i].Get<TRow>()!, entries[i]);
        }
        Layout.Rebuild(Rect);
    }
}
