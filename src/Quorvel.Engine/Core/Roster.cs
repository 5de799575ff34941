using System.Runtime.CompilerServices;

namespace Quorvel.Engine;

/// <summary>Components in insertion order. Each stores its index, for removal in constant time; the gaps are closed before the next walk.</summary>
sealed class Roster(Roster.Kind kind)
{
    internal enum Kind { Living, Updated, LateUpdated }

    Component?[] items = new Component?[4];
    int count, gaps;
    bool walked;

    internal int Count => count - gaps;
    internal ReadOnlySpan<Component?> Items => items.AsSpan(0, count);

    internal void Add(Component c)
    {
        if (count == items.Length && !walked && gaps > count / 2) CloseGaps();
        if (count == items.Length) Array.Resize(ref items, count * 2);
        PlaceOf(c) = count;
        items[count++] = c;
    }

    internal void Remove(Component c)
    {
        ref int place = ref PlaceOf(c);
        if (place < 0) return;
        items[place] = null;
        place = -1;
        gaps++;
    }

    internal void Clear()
    {
        items.AsSpan(0, count).Clear();
        count = gaps = 0;
    }

    /// <summary>Keeps all indices valid until <see cref="EndWalk"/>. Returns the current count; components added meanwhile are beyond it.</summary>
    internal int BeginWalk()
    {
        if (gaps > 0) CloseGaps();
        walked = true;
        return count;
    }

    internal void EndWalk() => walked = false;

    /// <summary>Null if removed since the walk began.</summary>
    internal Component? this[int i] => items[i];

    void CloseGaps()
    {
        int to = 0;
        for (int i = 0; i < count; i++)
            if (items[i] is { } c)
            {
                PlaceOf(c) = to;
                items[to++] = c;
            }
        items.AsSpan(to, count - to).Clear();
        (count, gaps) = (to, 0);
    }

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    ref int PlaceOf(Component c)
    {
        if (kind == Kind.Living) return ref c.livingPlace;
        if (kind == Kind.Updated) return ref c.updatePlace;
        return ref c.lateUpdatePlace;
    }
}

/// <summary>The components that receive one of the two updates per frame, by update order, then in the order in which they were enabled.</summary>
sealed class UpdateList(Roster.Kind kind)
{
    // Replaced when a new order is added, so a running pass isn't affected.
    (int Order, Roster Who)[] groups = [];

    internal void Add(Component c) => GroupOf(c.Class.Order).Add(c);
    internal void Remove(Component c) => GroupOf(c.Class.Order).Remove(c);
    internal void Clear() => groups = [];

    Roster GroupOf(int order)
    {
        int at = 0;
        while (at < groups.Length && groups[at].Order < order) at++;
        if (at == groups.Length || groups[at].Order != order)
            groups = [.. groups.AsSpan(0, at), (order, new Roster(kind)), .. groups.AsSpan(at)];
        return groups[at].Who;
    }

    internal void Run(float dt)
    {
        var pass = groups;
        Span<int> counts = stackalloc int[pass.Length];
        for (int g = 0; g < pass.Length; g++) counts[g] = pass[g].Who.BeginWalk();
        for (int g = 0; g < pass.Length; g++)
        {
            var who = pass[g].Who;
            for (int i = 0; i < counts[g]; i++)
            {
                // A component enabled after the last start pass isn't updated before its OnStart.
                if (who[i] is not { isStarted: true } c) continue;
                try
                {
                    if (kind == Roster.Kind.Updated) c.OnUpdate(dt);
                    else c.OnLateUpdate(dt);
                }
                catch (Exception e) { Diagnostics.Exception(e, c); }
            }
        }
        foreach (var (_, who) in pass) who.EndWalk();
    }
}
