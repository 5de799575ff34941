using System.Collections;
using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Rewards;

/// <summary>All rewards side by side. They appear one after the other, unless the player is in a hurry.</summary>
public sealed class RewardGrid : Component
{
    const float SecondsBetween = 0.12f;
    const float AppearSeconds = 0.26f;

    [Authored] RowList cards = null!;
    [Authored] GridGroup layout = null!;

    [Inject] readonly IMessageHubService messageHub = null!;

    readonly List<CollectableView> shown = [];

    /// <summary>The rest appears at once.</summary>
    public bool IsHurried { get; set; }

    /// <summary>Ends when everything is there.</summary>
    public IEnumerator Show(IReadOnlyList<IReward> rewards)
    {
        IsHurried = false;
        Owner.SetActive(true);
        shown.Clear();
        cards.Show<CollectableView, IReward>(rewards, Fill);
        Fit(rewards.Count);
        foreach (var card in shown)
            card.Transform.LocalScale = default;
        foreach (var card in shown)
        {
            card.Transform.TweenScale(1, AppearSeconds).From(new Vector3(0.3f)).Ease(EaseKind.OutBack);
            if (!IsHurried)
                yield return Wait.Seconds(SecondsBetween);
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
        card.OnCollectableClicked = data => messageHub.Publish(new RewardMessages.ShowItemRewardInfo(data.Reward!));
        shown.Add(card);
    }
}
