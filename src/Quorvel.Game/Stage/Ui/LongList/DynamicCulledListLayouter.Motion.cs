using System.Collections;
using System.Numerics;
using Quorvel.Engine;

namespace Quorvel.Ui;

// Rows that change their place glide there, and the list scrolls to a row or takes over a new set of them.
public sealed partial class DynamicCulledListLayouter
{
    /// <summary>Units within which a scroll has arrived, and those per second that it makes at least.</summary>
    const float ScrollArrived = 1.5f, SlowestScroll = 5;

    readonly List<ListItem> animatingItems = [];
    readonly List<Action> animationFinishedAllListeners = [];

    /// <summary>After every step of every moving row.</summary>
    public Action<IDynamicListElement, RectTransform>? OnElementAnimationPositionUpdate { get; set; }

    /// <summary>The rows between the two places make room one after the other.</summary>
    /// <param name="animate">Off: all glide at once, and nobody is told.</param>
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

    /// <summary>Called once, when nothing moves any more; at once if nothing does.</summary>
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

        // Whoever begins something new in answer waits for that one.
        var listeners = animationFinishedAllListeners.ToArray();
        animationFinishedAllListeners.Clear();
        foreach (var listener in listeners)
            listener();
    }

    /// <param name="cullRectTargetPivot">0: at the start of the window, 1: at its end.</param>
    public void JumpTo(int index, float cullRectTargetPivot = 0.5f)
    {
        PlaceContent(EstimateTargetLocalPosition(index, cullRectTargetPivot));
        ImmediateUpdate();
        // Now the rows around it have been measured.
        PlaceContent(EstimateTargetLocalPosition(index, cullRectTargetPivot));
        ImmediateUpdate();
    }

    float ContentPosition => ((Vector2)new(Rect.LocalPosition.X, Rect.LocalPosition.Y))[Along];

    void PlaceContent(float position) => MoveContent(position - ContentPosition);

    /// <summary>Where the content has to stand for that.</summary>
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
    /// <param name="maxVelocity">Units for each frame.</param>
    /// <param name="maxAcceleration">By how much the speed grows in a second.</param>
    /// <param name="approachFactor">The part of the way that is left after a second.</param>
    /// <param name="stopWhenInteracting">A touch ends it.</param>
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

    /// <summary>Makes the list equal to these rows. Those that it had keep what is seen of them.</summary>
    /// <param name="animate">Those that have changed their place glide there.</param>
    /// <exception cref="ArgumentException">One row stands there twice; the list stays as it was.</exception>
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
            // The window is filled afresh, with the rows that are still there: nothing flies in.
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
