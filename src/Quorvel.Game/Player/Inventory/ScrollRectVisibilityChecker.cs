using Quorvel.Engine;
using Quorvel.SceneObjects;

namespace Quorvel.Inventory;

/// <summary>An entry of a scrolled list that is watched.</summary>
public interface IScrollRectVisibilityItem
{
    RectTransform RectTransform { get; }
    string GetDefinitionId();
}

/// <summary>Tells which entries of the scrolled list beside it come into view, and which go.</summary>
public sealed class ScrollRectVisibilityChecker : Component
{
    /// <summary>Nobody looks again before the list has moved farther than this.</summary>
    [Authored] float minDistance = 40;
    [Authored(From = Search.Self)] ScrollView scrollRect = null!;
    [Authored(From = Search.Self)] RectTransform scrollRectViewportRect = null!;

    (IScrollRectVisibilityItem Item, RectVisibility Visibility)[] itemsWithVisibility = [];
    Action<IScrollRectVisibilityItem>? onIsInside, onEntered, onLeaving, onIsOutside;
    bool isVertical;

    /// <summary>None: the entries are new.</summary>
    float? lastVisibleCheckPosition;

    float Position => isVertical ? scrollRect.Content!.LocalPosition.Y : scrollRect.Content!.LocalPosition.X;

    /// <param name="onEntered">A part of it shows, which was hidden.</param>
    /// <param name="onLeaving">A part of it is hidden, which showed.</param>
    public void Setup(
        IEnumerable<IScrollRectVisibilityItem> items, bool isVertical, Action<IScrollRectVisibilityItem>? onIsInside = null,
        Action<IScrollRectVisibilityItem>? onEntered = null, Action<IScrollRectVisibilityItem>? onLeaving = null,
        Action<IScrollRectVisibilityItem>? onIsOutside = null)
    {
        itemsWithVisibility = [.. items.Select(item => (item, RectVisibility.None))];
        (this.isVertical, lastVisibleCheckPosition) = (isVertical, null);
        (this.onIsInside, this.onEntered, this.onLeaving, this.onIsOutside) = (onIsInside, onEntered, onLeaving, onIsOutside);
    }

    public void ClearItems() => itemsWithVisibility = [];

    // Only at the end of a frame do new entries have their places.
    protected override void OnLateUpdate(float dt)
    {
        if (lastVisibleCheckPosition is not { } last || MathF.Abs(Position - last) > minDistance)
            CheckVisibility();
    }

    public void CheckVisibility()
    {
        lastVisibleCheckPosition = Position;
        // Whoever hears of an entry may fill the list anew: the old ones are not asked any more then.
        var checkedItems = itemsWithVisibility;
        for (int i = 0; i < checkedItems.Length && checkedItems == itemsWithVisibility; i++)
            Check(ref checkedItems[i].Visibility, checkedItems[i].Item);
    }

    void Check(ref RectVisibility visibility, IScrollRectVisibilityItem item)
    {
        var before = visibility;
        visibility = item.RectTransform.Owner.ActiveInHierarchy ? item.RectTransform.IsVisibleInRect(scrollRectViewportRect) : RectVisibility.Outside;
        if (visibility == before)
            return;
        var tell = visibility switch
        {
            RectVisibility.Inside => onIsInside,
            RectVisibility.Outside => onIsOutside,
            _ => before == RectVisibility.Inside ? onLeaving : onEntered,
        };
        tell?.Invoke(item);
    }
}
