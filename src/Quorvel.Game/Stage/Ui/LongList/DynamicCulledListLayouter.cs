using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Ui;

/// <summary>
/// The content of a scroll view with any number of rows, of which only those in view are created. Rows that were never in view count with their
/// estimated size; if the real size turns out different, the visible rows stay in place.
/// </summary>
/// <remarks>The list grows upwards or to the right: the first row is the lowest or leftmost.</remarks>
public sealed partial class DynamicCulledListLayouter : UiBehaviour
{
    public enum Axis
    {
        X = 0,
        Y = 1,
    }

    /// <summary>The alignment of rows across the list's axis.</summary>
    public enum Alignment
    {
        Min = 0,
        Mid = 1,
        Max = 2,
        Expanded = 3,
    }

    /// <summary>A window thinner than this shows nothing.</summary>
    const float ThinnestWindow = 0.5f;

    /// <summary>Differences too small to be visible.</summary>
    const float Unseen = 1e-5f;

    [Authored] Axis layoutAxis = Axis.Y;
    [Authored] Alignment layoutAlignment = Alignment.Expanded;
    [Authored] float spacing = 5;

    /// <summary>X is the padding at the right, Y at the top.</summary>
    [Authored] Vector2 paddingTopRight;

    /// <summary>X is the padding at the left, Y at the bottom.</summary>
    [Authored] Vector2 paddingBottomLeft;

    /// <summary>The visible window. If null, the viewport of the scroll view.</summary>
    [Authored] RectTransform? cullingRect;

    /// <summary>How far outside of the window rows are kept.</summary>
    [Authored] float cullingRange;
    [Authored] ItemAnimationProperties animationProperties = new();

    readonly List<ListItem> listItems = [];
    ScrollView? scrollView;
    Vector2 seenWindowSize;

    /// <summary>The range of rows in view. Empty while the last index is smaller than the first.</summary>
    int firstActiveItemIndex, lastActiveItemIndex = -1;

    /// <summary>The row that is created first when none is in view.</summary>
    int startIndex;
    bool isRelayoutRequired;
    Vector2? cachedTotalSize;

    int Along => (int)layoutAxis;
    int Across => 1 - Along;
    RectTransform SeenRect => cullingRect ?? Viewport;
    RectTransform Viewport => (RectTransform)Transform.Parent!;

    public int Count => listItems.Count;
    bool IsAnyActive => firstActiveItemIndex <= lastActiveItemIndex;

    public int FirstVisibleListIndex => IsAnyActive ? firstActiveItemIndex : -1;
    public int LastVisibleListIndex => IsAnyActive ? lastActiveItemIndex : -1;
    public IDynamicListElement? FirstVisibleListElement => listItems.ElementAtOrDefault(FirstVisibleListIndex)?.ListElement;
    public IDynamicListElement? LastVisibleListElement => listItems.ElementAtOrDefault(LastVisibleListIndex)?.ListElement;

    // ------------------------------------------------------------------ the rows

    public void AddListElement(IDynamicListElement element, bool runImmediateUpdate = false) =>
        InsertListElement(listItems.Count, element, runImmediateUpdate);

    public void InsertListElement(int index, IDynamicListElement element, bool runImmediateUpdate = false)
    {
        listItems.Insert(index, new ListItem(element));
        cachedTotalSize = null;
        // The rows in view have shifted by one.
        if (IsAnyActive && index <= firstActiveItemIndex)
        {
            firstActiveItemIndex++;
            lastActiveItemIndex++;
        }
        if (runImmediateUpdate)
            ImmediateUpdate();
    }

    public int IndexOf(IDynamicListElement element) => listItems.FindIndex(item => item.ListElement == element);

    public void RemoveListElement(IDynamicListElement element)
    {
        if (IndexOf(element) is >= 0 and var index)
            RemoveListElement(index);
    }

    public void RemoveListElement(int index)
    {
        var item = listItems[index];
        listItems.RemoveAt(index);
        cachedTotalSize = null;
        if (index < firstActiveItemIndex)
        {
            firstActiveItemIndex--;
            lastActiveItemIndex--;
        }
        else if (index == firstActiveItemIndex)
            firstActiveItemIndex = index + 1;
        else if (index == lastActiveItemIndex)
            lastActiveItemIndex = index - 1;
        StopAnimating(item);
        Release(item);
    }

    /// <summary>Releases the elements of all rows. The next update acquires them again.</summary>
    public void ClearView()
    {
        foreach (var item in listItems)
            Release(item);
        firstActiveItemIndex = 0;
        lastActiveItemIndex = -1;
    }

    public void ClearList()
    {
        ClearView();
        foreach (var item in listItems)
            StopAnimating(item);
        listItems.Clear();
        startIndex = 0;
        cachedTotalSize = null;
    }

    /// <summary>null while the row is out of view.</summary>
    public RectTransform? GetRectOf(IDynamicListElement element) => listItems.Find(item => item.ListElement == element)?.ActiveRect;

    static void Release(ListItem item)
    {
        if (item.ActiveRect is not { } rect)
            return;
        item.ActiveRect = null;
        item.ListElement.ReleaseElement(rect);
    }

    void Acquire(ListItem item, in RectF window)
    {
        if (item.ActiveRect is not null)
            return;
        item.ActiveRect = item.ListElement.AcquireElement();
        item.ActiveRect.SetParent(Transform, false);
        Rebuild(item, window);
    }

    void Rebuild(ListItem item, in RectF window)
    {
        var rect = item.ActiveRect!;
        item.RequiresLayoutPositionInitialization = true;
        item.StandStill();
        rect.AnchorMin = rect.AnchorMax = default;
        if (layoutAlignment == Alignment.Expanded)
            rect.SetSizeAlong(Across, window.Size[Across] - paddingBottomLeft[Across] - paddingTopRight[Across]);
        Layout.Rebuild(rect);
        var size = item.Size;
        item.KnownSize = rect.Size;
        if (Vector2.DistanceSquared(item.Size, size) > Unseen * Unseen)
            cachedTotalSize = null;
    }

    // ------------------------------------------------------------------ sizes and places

    Vector2 TotalSize
    {
        get
        {
            if (cachedTotalSize is { } known)
                return known;
            float along = 0, across = 0;
            foreach (var item in listItems)
            {
                var size = item.Size;
                along += size[Along] + spacing;
                across = MathF.Max(across, size[Across]);
            }
            if (listItems.Count > 0)
                along -= spacing;
            var total = ToVector(along, across) + paddingBottomLeft + paddingTopRight;
            cachedTotalSize = total;
            return total;
        }
    }

    Vector2 ToVector(float along, float across) => layoutAxis == Axis.X ? new(along, across) : new(across, along);

    /// <summary>The visible window, in the local space of the content.</summary>
    RectF Window
    {
        get
        {
            var window = SeenRect.Rect;
            var min = Transform.InverseTransformPoint(SeenRect.TransformPoint(new(window.Min, 0)));
            return window with { X = min.X, Y = min.Y };
        }
    }

    /// <summary>The distance between the start of the content and the centre of a row.</summary>
    float GetEstimatedCenterPositionOf(int index)
    {
        float at = paddingBottomLeft[Along];
        for (int i = 0; i < index; i++)
            at += listItems[i].Size[Along] + spacing;
        return at + listItems[index].Size[Along] / 2;
    }

    float AlignPosition(in RectF area, in RectF row)
    {
        float start = paddingBottomLeft[Across], end = paddingTopRight[Across];
        return layoutAlignment switch
        {
            Alignment.Min => area.Min[Across] - row.Min[Across] + start,
            Alignment.Max => area.Max[Across] - row.Max[Across] - end,
            _ => area.Center[Across] - row.Center[Across] + (start - end) / 2,
        };
    }

    // ------------------------------------------------------------------ every frame

    protected override void OnStart()
    {
        Viewport.Pivot = new(0.5f);
        scrollView = Find<ScrollView>(Search.Parents);
    }

    protected override void OnLateUpdate(float dt)
    {
        NoticeResizedRows();
        if (ImmediateUpdate())
            StepAnimations(dt);
    }

    void NoticeResizedRows()
    {
        for (int i = firstActiveItemIndex; i <= lastActiveItemIndex && i < listItems.Count; i++)
        {
            var item = listItems[i];
            if (item.ActiveRect is not { } rect || rect.Size == item.KnownSize)
                continue;
            item.KnownSize = rect.Size;
            item.RequiresLayoutPositionInitialization = true;
            isRelayoutRequired = true;
            cachedTotalSize = null;
        }
    }

    /// <summary>Acquires and releases rows as needed, and positions them.</summary>
    /// <returns>false if the window is too small to show anything.</returns>
    public bool ImmediateUpdate()
    {
        UpdateContentRect();
        var window = Window;
        if (window.Size[Along] < ThinnestWindow)
            return false;
        if (window.Size != seenWindowSize)
        {
            seenWindowSize = window.Size;
            isRelayoutRequired = true;
        }
        if (isRelayoutRequired)
        {
            isRelayoutRequired = false;
            foreach (var item in listItems)
                if (item.ActiveRect is not null)
                    Rebuild(item, window);
            PlaceRows();
        }
        if (listItems.Count > 0)
            UpdateCullingArea();
        PlaceRows();
        return true;
    }

    void UpdateContentRect()
    {
        Rect.AnchorMin = With(Rect.AnchorMin, Across, 0);
        Rect.AnchorMax = With(Rect.AnchorMax, Across, 1);
        Rect.SizeDelta = With(Rect.SizeDelta, Across, 0);
        Rect.Pivot = With(Rect.Pivot, Across, 0);
        Rect.AnchoredPosition = With(Rect.AnchoredPosition, Across, 0);
        if (!IsAnyActive)
            Rect.SizeDelta = With(Rect.SizeDelta, Along, TotalSize[Along]);
    }

    static Vector2 With(Vector2 vector, int axis, float value) => axis == 0 ? vector with { X = value } : vector with { Y = value };

    void UpdateCullingArea()
    {
        var window = Window;
        float min = window.Min[Along], max = window.Max[Along], pivot = Rect.Pivot[Along];
        lastActiveItemIndex = Math.Min(lastActiveItemIndex, listItems.Count - 1);

        while (IsAnyActive && (listItems[firstActiveItemIndex].ActiveRect is null || EndOf(firstActiveItemIndex) <= min - cullingRange))
            Release(listItems[firstActiveItemIndex++]);
        while (IsAnyActive && (listItems[lastActiveItemIndex].ActiveRect is null || StartOf(lastActiveItemIndex) >= max + cullingRange))
            Release(listItems[lastActiveItemIndex--]);

        if (!IsAnyActive)
            ShowFirstRow(window);
        // New rows between old ones fly in.
        for (int i = firstActiveItemIndex; i <= lastActiveItemIndex; i++)
            if (listItems[i].ActiveRect is null)
                MarkAsAnimated(i);

        float first = StartOf(firstActiveItemIndex), last = EndOf(lastActiveItemIndex);
        while (firstActiveItemIndex > 0 && first - spacing + cullingRange > min)
        {
            var item = listItems[--firstActiveItemIndex];
            float grown = AcquireAndMeasure(item, window);
            first += (1 - pivot) * grown - item.Size[Along] - spacing;
        }
        while (lastActiveItemIndex < listItems.Count - 1 && last + spacing - cullingRange < max)
        {
            var item = listItems[++lastActiveItemIndex];
            float grown = AcquireAndMeasure(item, window);
            last += item.Size[Along] + spacing - pivot * grown;
        }
    }

    float StartOf(int index) => listItems[index].DesiredLocalPosition[Along] + listItems[index].ActiveRect!.Rect.Min[Along];
    float EndOf(int index) => listItems[index].DesiredLocalPosition[Along] + listItems[index].ActiveRect!.Rect.Max[Along];

    /// <returns>By how much the row is larger than its estimate.</returns>
    float AcquireAndMeasure(ListItem item, in RectF window)
    {
        float estimate = item.Size[Along];
        Acquire(item, window);
        return item.Size[Along] - estimate;
    }

    void ShowFirstRow(in RectF window)
    {
        startIndex = FindRowAt(window);
        var item = listItems[startIndex];
        Acquire(item, window);
        firstActiveItemIndex = lastActiveItemIndex = startIndex;
        PlaceRows();
    }

    /// <summary>The row at the scroll position: the first one in the window when scrolled to the start, the last one when scrolled to the end.</summary>
    int FindRowAt(in RectF window)
    {
        var fraction = Vector2.Clamp(scrollView?.NormalizedPosition ?? Rect.Pivot, default, Vector2.One);
        float point = window.Min[Along] + window.Size[Along] * fraction[Along] - Rect.Rect.Min[Along];
        float at = 0, nearest = float.PositiveInfinity;
        int found = 0;
        for (int i = 0; i < listItems.Count; i++)
        {
            float size = listItems[i].Size[Along], distance = MathF.Abs(at + size / 2 - point);
            if (distance < nearest)
                (found, nearest) = (i, distance);
            else if (distance > nearest)
                break;
            at += size + spacing;
        }
        return found;
    }

    void PlaceRows()
    {
        if (!IsAnyActive || listItems.Count == 0)
            return;
        float total = TotalSize[Along], pivot = Rect.Pivot[Along];
        Rect.SizeDelta = With(Rect.SizeDelta, Along, total);
        var area = Rect.Rect;

        float at = paddingBottomLeft[Along] - pivot * total;
        float? moved = null;
        for (int i = 0; i < listItems.Count; i++)
        {
            var item = listItems[i];
            // The removal of other rows may have left it outside of the range in view.
            if (!item.IsAnimating && (i < firstActiveItemIndex || i > lastActiveItemIndex))
                Release(item);
            if (item.ActiveRect is { } rect)
            {
                var row = rect.Rect;
                var target = ToVector(at - row.Min[Along], AlignPosition(area, row));
                var before = item.LocalPosition;
                // The anchor that must not move on the screen: the first row that is neither new nor animated.
                bool isAnchor = moved is null && !item.RequiresLayoutPositionInitialization && !item.IsAnimating;
                if (item.RequiresLayoutPositionInitialization)
                    item.LocalPosition = target;
                else if (!item.RequiresDesiredLocationUpdate)
                    item.LocalPosition += target - item.DesiredLocalPosition;
                item.DesiredLocalPosition = target;
                item.RequiresLayoutPositionInitialization = item.RequiresDesiredLocationUpdate = false;
                if (isAnchor)
                    moved = item.LocalPosition[Along] - before[Along];
                Show(item);
            }
            at += item.Size[Along] + spacing;
        }
        if (moved is { } distance && MathF.Abs(distance) > Unseen)
            MoveContent(-distance);
    }

    static void Show(ListItem item)
    {
        var rect = item.ActiveRect!;
        var place = new Vector3(item.LocalPosition, 0);
        if (rect.LocalPosition != place)
            rect.LocalPosition = place;
    }

    /// <summary>Moves the content without disturbing a drag in progress.</summary>
    void MoveContent(float by)
    {
        var way = ToVector(by, 0);
        if (scrollView is null)
            Rect.AnchoredPosition += way;
        else
            scrollView.MoveUnnoticed(way);
    }
}
