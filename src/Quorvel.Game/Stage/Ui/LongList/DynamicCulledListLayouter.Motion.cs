using System.Collections;
using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Ui;

// Moving rows, scrolling to a row, and synchronising the list with a new set of rows.
public sealed partial class DynamicCulledListLayouter
{
    /// <summary>The distance at which a scroll has arrived, and its minimum speed per second.</summary>
    const float ScrollArrived = 1.5f, SlowestScroll = 5;

    readonly List<ListItem> animatingItems = [];
    readonly List<Action> animationFinishedAllListeners = [];

    /// <summary>Called after every step of every moving row.</summary>
    public Action<IDynamicListElement, RectTransform>? OnElementAnimationPositionUpdate { get; set; }

    /// <summary>Moves a row to another index. The rows in between make room one after the other.</summary>
    /// <param name="animate">If false, all rows glide at the same time and no callbacks are called.</param>
    public void MoveListElement(
        IDynamicListElement element, int targetIndex, float delay = 0, bool animate = true,
        Action<IDynamicListElement, RectTransform?>? onElementMoved = null, Action<IDynamicListElement, RectTransform?>? onElementReachedTarget = null)
    {
        int from = IndexOf(element);
        targetIndex = Math.Clamp(targetIndex, 0, Math.Max(0, Count - 1));
        if (from < 0 || from == targetIndex)
            return;

        int seenFrom = Math.Min(Math.Max(from, firstActiveItemIndex), lastActiveItemIndex);
        float start = animationProperties.SeekDelayAbsolutePerIndex * Math.Abs(seenFrom - targetIndex);
        for (int i = Math.Min(from, targetIndex); i <= Math.Max(from, targetIndex); i++)
        {
            var item = listItems[i];
            MarkAsAnimated(i);
            item.RequiresDesiredLocationUpdate = true;
            if (!animate)
                continue;
            item.IsKeptAtFront = false;
            float own = start + animationProperties.SeekDelayRelativePerIndex * Math.Abs(i - targetIndex);
            item.SeekDesiredLocationDelay = MathF.Max(item.SeekDesiredLocationDelay, own) + delay;
        }

        var moved = listItems[from];
        listItems.RemoveAt(from);
        listItems.Insert(targetIndex, moved);
        if (!animate)
            return;
        moved.OnElementMoved = onElementMoved;
        moved.OnElementReachedTarget = onElementReachedTarget;
        moved.SeekDesiredLocationDelay = delay;
        moved.IsKeptAtFront = true;
    }

    /// <summary>Calls back once, when no row is moving any more; immediately if none is.</summary>
    public void OnFinishedAllAnimations(Action? callback)
    {
        if (callback is null)
            return;
        if (animatingItems.Count == 0)
            callback();
        else
            animationFinishedAllListeners.Add(callback);
    }

    void MarkAsAnimated(int index)
    {
        var item = listItems[index];
        if (!item.IsAnimating)
        {
            item.IsAnimating = true;
            animatingItems.Add(item);
        }
        if (item.ActiveRect is not null || index < firstActiveItemIndex || index > lastActiveItemIndex)
            return;

        // The row flies in from beyond the start of the window.
        var window = Window;
        Acquire(item, window);
        item.LocalPosition = ToVector(window.Min[Along] - item.Size[Along], AlignPosition(window, item.ActiveRect!.Rect));
        item.RequiresLayoutPositionInitialization = false;
        item.RequiresDesiredLocationUpdate = true;
    }

    void StopAnimating(ListItem item)
    {
        item.IsAnimating = false;
        animatingItems.Remove(item);
    }

    void StepAnimations(float dt)
    {
        if (animatingItems.Count == 0)
            return;
        var window = Window;
        for (int i = 0; i < animatingItems.Count;)
        {
            var item = animatingItems[i];
            if (item.Step(animationProperties, dt))
            {
                Show(item);
                if (item.IsKeptAtFront)
                    item.ActiveRect!.SetAsLast();
                OnElementAnimationPositionUpdate?.Invoke(item.ListElement, item.ActiveRect!);
                i++;
                continue;
            }
            StopAnimating(item);
            if (item.ActiveRect is not { } rect)
                continue;
            Show(item);
            var row = rect.Rect;
            if (!(row with { X = row.X + item.LocalPosition.X, Y = row.Y + item.LocalPosition.Y }).Overlaps(window))
                Release(item);
        }
        if (animatingItems.Count > 0)
            return;

        // Clear first: listeners may start new animations and register again.
        var listeners = animationFinishedAllListeners.ToArray();
        animationFinishedAllListeners.Clear();
        foreach (var listener in listeners)
            listener();
    }

    /// <param name="cullRectTargetPivot">0: at the start of the window, 1: at its end.</param>
    public void JumpTo(int index, float cullRectTargetPivot = 0.5f)
    {
        // Rows that come into view are measured, which may move the target. At worst, each attempt measures one more.
        for (int attempt = 0; attempt <= Count; attempt++)
        {
            float target = EstimateTargetLocalPosition(index, cullRectTargetPivot);
            if (attempt > 0 && MathF.Abs(target - ContentPosition) <= ScrollArrived)
                return;
            PlaceContent(target);
            ImmediateUpdate();
        }
    }

    float ContentPosition => ((Vector2)new(Rect.LocalPosition.X, Rect.LocalPosition.Y))[Along];

    void PlaceContent(float position) => MoveContent(position - ContentPosition);

    /// <summary>The position of the content at which the row is at the given pivot of the window.</summary>
    float EstimateTargetLocalPosition(int index, float pivot)
    {
        var item = listItems[index];
        if (item.KnownSize == default)
        {
            Acquire(item, Window);
            Release(item);
        }
        float length = TotalSize[Along], origin = length * Rect.Pivot[Along], window = SeenRect.Size[Along];
        float target = GetEstimatedCenterPositionOf(index) - origin + (0.5f - pivot) * (window - item.Size[Along]);
        float low = window / 2 - origin, high = length - window / 2 - origin;
        return -MathF.Max(low, MathF.Min(target, high));
    }

    /// <param name="cullRectTargetPivot">0: at the start of the window, 1: at its end; beyond that, outside of it.</param>
    /// <param name="maxVelocity">Units per frame.</param>
    /// <param name="maxAcceleration">Increase of the speed per second.</param>
    /// <param name="approachFactor">The fraction of the distance that is left after a second.</param>
    /// <param name="stopWhenInteracting">Whether a touch stops the scrolling.</param>
    public IEnumerator ScrollToRoutine(
        int index, float cullRectTargetPivot, float maxVelocity = 1000, float maxAcceleration = 1000, float approachFactor = 0.1f, bool stopWhenInteracting = true)
    {
        if (index < 0 || index >= Count)
            throw new ArgumentOutOfRangeException($"index to scroll to does not correspond to a valid value {index}");
        float speed = 0;
        yield return null;
        while (index < Count)
        {
            float dt = Time.Delta, target = EstimateTargetLocalPosition(index, cullRectTargetPivot), current = ContentPosition;
            speed = MathF.Min(speed + maxAcceleration * dt, maxVelocity);
            float left = (current - target) * Math.Clamp(MathF.Pow(approachFactor, dt), 0, 1);
            float next = Maths.MoveTowards(target + left, target, SlowestScroll * dt);
            if (MathF.Abs(current - target) <= ScrollArrived)
            {
                PlaceContent(next);
                yield break;
            }
            PlaceContent(Maths.MoveTowards(current, next, speed));
            if (stopWhenInteracting && TouchInput.Instance.Fingers.Count > 0)
                yield break;
            yield return null;
        }
    }

    /// <summary>Replaces the list's rows by these. Rows that remain keep their visible elements.</summary>
    /// <param name="animate">Whether rows that have changed their place glide there.</param>
    /// <exception cref="ArgumentException">A row is listed twice. The list is unchanged.</exception>
    public void SyncList<T>(IReadOnlyList<T> elements, bool animate) where T : class, IDynamicListElement
    {
        var known = new Dictionary<IDynamicListElement, ListItem>(listItems.Count);
        for (int i = 0; i < listItems.Count; i++)
        {
            listItems[i].PreviousIndex = i;
            known.Add(listItems[i].ListElement, listItems[i]);
        }
        var wanted = new Dictionary<IDynamicListElement, ListItem>(elements.Count);
        foreach (var element in elements)
            wanted.Add(element, known.GetValueOrDefault(element) ?? new ListItem(element) { PreviousIndex = -1 });

        for (int i = listItems.Count - 1; i >= 0; i--)
            if (!wanted.ContainsKey(listItems[i].ListElement))
                RemoveListElement(i);
        listItems.Clear();
        foreach (var element in elements)
            listItems.Add(wanted[element]);
        cachedTotalSize = null;

        if (!animate)
        {
            // Fill the window anew, reusing the remaining rows, so that nothing flies in.
            (firstActiveItemIndex, lastActiveItemIndex) = (0, -1);
            return;
        }
        for (int i = 0; i < listItems.Count; i++)
        {
            var item = listItems[i];
            if (item.PreviousIndex < 0 || item.PreviousIndex == i)
                continue;
            MarkAsAnimated(i);
            item.RequiresDesiredLocationUpdate = true;
        }
    }
}
