namespace Quorvel.Engine;

/// <summary>Tweens and calls that play in order, as a single tween.</summary>
public sealed class Sequence : Tween
{
    struct Item(Tween tween, float start)
    {
        internal readonly Tween Tween = tween;
        internal readonly float Start = start;

        /// <summary>Whether the sequence has passed its end.</summary>
        internal bool IsPassed;
        internal readonly float End => Start + (float)Tween.Total;
    }

    readonly List<Item> items = [];
    float length, lastStart, position;

    public Sequence() => easeKind = EaseKind.Linear;

    internal override float Duration => length;

    /// <summary>Starts after everything before it.</summary>
    public Sequence Append(Tween tween) => Insert(length, tween);

    /// <summary>Starts together with the previous one.</summary>
    public Sequence Join(Tween tween) => Insert(lastStart, tween);

    /// <param name="at">Seconds from the start.</param>
    public Sequence Insert(float at, Tween tween)
    {
        if (tween.loops < 0) throw new InvalidOperationException("Nothing can be added to a sequence after an endless tween.");
        tween.IsOwned = true;
        lastStart = at;
        var item = new Item(tween, at);
        int place = items.Count;
        while (place > 0 && items[place - 1].Start > at) place--;
        items.Insert(place, item);
        length = Math.Max(length, item.End);
        return this;
    }

    public Sequence Wait(float seconds)
    {
        lastStart = length;
        length += seconds;
        return this;
    }

    public Sequence Call(Action action) => Append(Value(0f, 0f, 0, static _ => { }).OnComplete(action));

    private protected override void Begin() { }

    private protected override void OnEnded()
    {
        foreach (var item in items) item.Tween.EndSilently();
    }

    private protected override void Show(float at)
    {
        at = length * Eased(length <= 0 ? 1 : at / length);
        bool forwards = at >= position;
        position = at;
        for (int i = 0; i < items.Count; i++)
        {
            int k = forwards ? i : items.Count - 1 - i;
            var item = items[k];
            // Back at the start of the sequence, the items there count as not passed.
            bool passed = forwards ? at >= item.End : at > item.End;
            if (item.Start > at && forwards || item.IsPassed && passed) continue;
            // The exact end: with a rounding error, a nested sequence would leave out the calls there.
            item.Tween.MoveTo(passed ? item.Tween.Total : Math.Clamp(at - item.Start, 0, item.Tween.Total));
            if (passed && !item.IsPassed) item.Tween.NotifyComplete();
            item.IsPassed = passed;
            items[k] = item;
        }
    }
}
