using System.Collections;
using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Rewards;

/// <summary>All rewards side by side. They turn over one after the other, unless the player is in a hurry.</summary>
public sealed class RewardGrid : Component
{
    /// <summary>From one card to the next: first they are dealt, then they turn.</summary>
    const float DealSeconds = 0.04f, TurnSeconds = 0.15f;

    [Authored] RowList cards = null!;
    [Authored] GridGroup layout = null!;

    readonly List<CollectableView> shown = [];

    /// <summary>The rest turns over at once.</summary>
    public bool IsHurried { get; set; }

    /// <summary>Ends when everything is there.</summary>
    public IEnumerator Show(IReadOnlyList<IReward> rewards)
    {
        IsHurried = false;
        Owner.SetActive(true);
        shown.Clear();
        cards.Show<CollectableView, IReward>(rewards, Fill);
        Fit(rewards.Count);
        AppearInTurn.Play(cards.Transform, DealSeconds, startScale: 0);
        yield return Wait.Seconds(DealSeconds * shown.Count);
        // By number: somebody may show other rewards in the meantime.
        for (int i = 0; i < shown.Count; i++)
        {
            if (!IsHurried)
                yield return Wait.Seconds(TurnSeconds);
            if (i < shown.Count)
                shown[i].TurnOver();
        }
    }

    /// <summary>Many cards are smaller, so that all have room.</summary>
    void Fit(int count)
    {
        int rows = (count + layout.ConstraintCount - 1) / layout.ConstraintCount;
        float height = rows * (layout.CellSize.Y + layout.Spacing.Y);
        cards.Transform.LocalScale = new(Math.Min(1, cards.Rect.Rect.Height / Math.Max(1, height)));
    }

    void Fill(CollectableView card, IReward reward)
    {
        Tween.Kill(card.Transform);
        card.ShowReward(reward);
        card.LayFaceDown();
        shown.Add(card);
    }
}
