using Quorvel.Engine;
using Quorvel.SceneObjects;

namespace Quorvel.Inventory;

/// <summary>An entry of a scrolled list whose visibility is tracked.</summary>
public interface IScrollRectVisibilityItem
{
    RectTransform RectTransform { get; }
    string GetDefinitionId();
}

/// <summary>Reports which entries of the scroll view on the same object enter or leave the viewport.</summary>
public sealed class ScrollRectVisibilityChecker : Component
{
    /// <summary>The list must scroll farther than this before visibility is checked again.</summary>
    [Authored] float minDistance = 40;
    [Authored(From = Search.Self)] ScrollView scrollRect = null!;
    [Authored(From = Search.Self)] RectTransform scrollRectViewportRect = null!;

    (IScrollRectVisibilityItem Item, RectVisibility Visibility)[] itemsWithVisibility = [];
    Action<IScrollRectVisibilityItem>? onIsInside, onEntered, onLeaving, onIsOutside;
    bool isVertical;

    /// <summary>null forces a check, because the entries are new.</summary>
    float? lastVisibleCheckPosition;

    float Position => isVertical ? scrollRect.Content!.LocalPosition.Y : scrollRect.Content!.LocalPosition.X;

    /// <param name="onEntered">Called when a hidden entry becomes partly visible.</param>
    /// <param name="onLeaving">Called when a fully visible entry becomes partly hidden.</param>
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

    // In the late update, because new entries are not laid out before.
    protected override void OnLateUpdate(float dt)
    {
        if (lastVisibleCheckPosition is not { } last || MathF.Abs(Position - last) > minDistance)
            CheckVisibility();
    }

    public void CheckVisibility()
    {
        lastVisibleCheckPosition = Position;
        // A callback may replace the entries; the old ones are then skipped.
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
