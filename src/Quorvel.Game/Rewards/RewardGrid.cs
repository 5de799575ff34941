using System.Collections;
using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Rewards;

/// <summary>A grid of all rewards, whose cards turn over one after another unless the player skips the animation.</summary>
public sealed class RewardGrid : Component
{
    /// <summary>The delay between two cards when they appear.</summary>
    const float DealSeconds = 0.04f;

    /// <summary>The time that each card takes to appear and to turn over.</summary>
    const float CardSeconds = 0.19f;

    /// <summary>The shortest time between the appearance of the cards and the first turn.</summary>
    const float PauseSeconds = 0.15f;

    const int FewestColumns = 3;

    [Authored] RowList cards = null!;
    [Authored] GridGroup layout = null!;
    [Authored(From = Search.Self)] CanvasGroup group = null!;

    readonly List<CollectableView> shown = [];

    /// <summary>Turns over all remaining cards at once.</summary>
    public bool IsHurried { get; set; }

    /// <summary>Completes when all cards lie face up.</summary>
    public IEnumerator Show(IReadOnlyList<IReward> rewards, float cardSeconds = CardSeconds)
    {
        IsHurried = false;
        // Until all cards lie face up, a tap on one of them skips the animation instead of describing its reward.
        group.BlocksRaycasts = false;
        Owner.SetActive(true);
        shown.Clear();
        cards.Show<CollectableView, IReward>(rewards, Fill);
        Fit(rewards.Count);
        AppearInTurn.Play(cards.Transform, DealSeconds, startScale: 0);
        yield return Wait.Seconds(DealSeconds * shown.Count);
        // The first card turns earlier, so that the last one lies face up when its time is over.
        var left = Math.Max(PauseSeconds, cardSeconds - DealSeconds - CollectableView.TurnSeconds);
        Sequence? lastTurn = null;
        // Indexed loop: other rewards may be shown in the meantime.
        for (int i = 0; i < shown.Count; i++, left = cardSeconds - DealSeconds)
        {
            for (; left > 0 && !IsHurried; left -= Time.Delta)
                yield return null;
            if (i < shown.Count)
                lastTurn = shown[i].TurnOver();
        }
        // The next tap closes the view, which must not happen before the player has seen the cards.
        yield return lastTurn;
        group.BlocksRaycasts = true;
    }

    /// <summary>Chooses the number of columns that allows the largest cards. They are scaled down if they don't fit at full size.</summary>
    void Fit(int count)
    {
        var best = (Columns: FewestColumns, Scale: GetScale(count, FewestColumns));
        for (int columns = FewestColumns + 1; best.Scale < 1 && columns <= count; columns++)
            if (GetScale(count, columns) is var scale && scale > best.Scale)
                best = (columns, scale);
        layout.ConstraintCount = best.Columns;
        cards.Transform.LocalScale = new(best.Scale);
    }

    float GetScale(int count, int columns)
    {
        int rows = (count + columns - 1) / columns;
        var needed = (new Vector2(columns, rows) * (layout.CellSize + layout.Spacing)) - layout.Spacing;
        var room = cards.Rect.Rect.Size;
        return Math.Min(1, Math.Min(room.X / needed.X, room.Y / needed.Y));
    }

    void Fill(CollectableView card, IReward reward)
    {
        Tween.Kill(card.Transform);
        card.ShowReward(reward);
        card.LayFaceDown();
        shown.Add(card);
    }
}
