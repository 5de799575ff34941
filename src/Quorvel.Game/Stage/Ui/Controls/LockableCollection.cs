namespace Quorvel.Ui;

/// <summary>An entry of a collection that also shows locked entries.</summary>
public interface ILockableCollectionItem<out T> where T : class
{
    T Definition { get; }
    bool Unlocked { get; }
}

public static class LockableCollectionHelper
{
    /// <summary>The next or previous unlocked entry, wrapping around. The current one if there is no other.</summary>
    public static T FindNextDefinition<T>(T currentDefinition, bool goToNext, IReadOnlyList<ILockableCollectionItem<T>> itemViews) where T : class
    {
        var place = 0;
        while (place < itemViews.Count && itemViews[place].Definition != currentDefinition)
            place++;
        var step = goToNext ? 1 : itemViews.Count - 1;
        // The last step returns to the current entry.
        for (var i = 0; i < itemViews.Count; i++)
        {
            place = (place + step) % itemViews.Count;
            if (itemViews[place].Unlocked)
                return itemViews[place].Definition;
        }

        return currentDefinition;
    }
}
