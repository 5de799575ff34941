using System.Collections;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Rewards;

/// <summary>All rewards of a chest or another source, shown at the end.</summary>
/// <param name="Note">The reason for the rewards; empty if the player knows it.</param>
public sealed record RewardOverviewUiData(IReadOnlyList<IReward> Rewards, string Note = "") : IUiData<RewardOverviewUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.LootBoxOpeningOverviewPanel;
    public static RewardOverviewUiData Sample => new(SampleRewards.All);
}

public sealed class RewardOverviewPresenter : UiPresenter<RewardOverviewUiData>
{
    /// <summary>Long enough to look at each reward.</summary>
    const float CardSeconds = 0.6f;

    [Authored] RewardGrid rewards = null!;
    [Authored] Text note = null!;
    [Authored] SceneObject continueHint = null!;

    [Inject] readonly IMessageHubService messageHub = null!;

    protected override void OnSetInitialData()
    {
        note.Content = UiData.Note;
        continueHint.SetActive(false);
        // Units first, then items, then resources.
        StartRoutine(Show([.. UiData.Rewards.OrderBy(reward => RewardHelpers.IsUnitReward(reward) ? 0 : RewardHelpers.IsResourceReward(reward) ? 2 : 1)]));
    }

    IEnumerator Show(IReadOnlyList<IReward> sorted)
    {
        yield return rewards.Show(sorted, CardSeconds);
        continueHint.SetActive(true);
    }

    [AuthoredAction]
    public void Tap()
    {
        if (continueHint.ActiveSelf)
            Close();
        else
            rewards.IsHurried = true;
    }

    /// <summary>Like a tap: players who skip a chest with the key, and press it twice, would not see its rewards.</summary>
    public override void OnBackKey() => Tap();

    protected override void OnClosed() => messageHub.Publish(new RewardMessages.RewardsCollectionCompleted());
}
