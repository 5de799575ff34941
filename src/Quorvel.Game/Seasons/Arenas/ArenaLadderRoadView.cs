using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Ui;

namespace Quorvel.Arenas;

/// <summary>A row's part of the road: how far the player has ever got, how far they are now, and their portrait if they are here.</summary>
public sealed class ArenaLadderRoadView : UiBehaviour
{
    /// <summary>The distance of the rank from the upper end: beside the arena's picture, or in the middle of a reward.</summary>
    const float ArenaRankDepth = 299, RewardRankDepth = 99;

    /// <summary>The smallest distance between the centres of the portrait and a rank at which neither covers the other.</summary>
    const float PortraitDistance = 99;

    /// <summary>The road continues below the first row until it leaves the screen, even while the list is pulled beyond its end.</summary>
    const float LengthBelowFirstRow = 1200;

    [Authored] RectTransform ahead = null!;
    [Authored] RectTransform everReached = null!;
    [Authored] RectTransform reached = null!;

    [Authored] RectTransform rank = null!;
    [Authored] Text rankText = null!;
    [Authored] SceneObject rankReached = null!;

    [Authored] RectTransform player = null!;
    [Authored] Image portrait = null!;
    [Authored] Text trophies = null!;
    [Authored] TrophyGateTooltipView trophyGateTooltip = null!;

    [Inject] readonly IArenaLadderDataProvider ladder = null!;
    [Inject] readonly IPlayersDataProvider players = null!;
    [Inject] readonly IconFactory icons = null!;

    LadderStep? step;

    /// <summary>The trophies at the lower and at the upper end.</summary>
    long minProgress, maxProgress;

    public bool ShowsPlayer => player.Owner.ActiveSelf;

    public void Show(LadderStep shown)
    {
        step = shown;
        minProgress = step.PreviousStep is { } previous ? GetBorder(previous, step) : step.RequiredResourceAmount;
        maxProgress = step.NextStep is { } next ? GetBorder(step, next) : step.RequiredResourceAmount;

        var progress = ladder.GetLadderProgress();
        rankText.SetFormatted("{0}", step.RequiredResourceAmount);
        rankReached.SetActive(step.RequiredResourceAmount <= progress.MaxProgress);
        ShowPlayer(progress.CurrentProgress);
        Rect.OffsetMin = Rect.OffsetMin with { Y = step.PreviousStep is null ? -LengthBelowFirstRow : 0 };
        LayOut();
    }

    /// <summary>The trophies at which the road passes from one row into the next. Arenas take more of the way, because they are taller.</summary>
    long GetBorder(LadderStep lower, LadderStep upper)
    {
        var share = (ladder.IsArena(lower), ladder.IsArena(upper)) switch
        {
            (true, false) => 0.75,
            (false, true) => 0.25,
            _ => 0.5,
        };
        return lower.RequiredResourceAmount + (long)Math.Ceiling((upper.RequiredResourceAmount - lower.RequiredResourceAmount) * share);
    }

    void ShowPlayer(long amount)
    {
        player.Owner.SetActive((step!.PreviousStep is null || amount >= minProgress) && (step.NextStep is null || amount < maxProgress));
        if (!ShowsPlayer)
            return;
        portrait.Sprite = icons.GetPlayerPortrait(players.GetOwnPlayer().PortraitId);
        trophies.SetFormatted("{0}", amount);
        trophyGateTooltip.SetData(amount, ladder.GetCurrentProgressArenaStep().RequiredResourceAmount);
    }

    protected override void OnRectSizeChanged() => LayOut();

    void LayOut()
    {
        if (step is null)
            return;
        var rankDepth = ladder.IsArena(step) ? ArenaRankDepth : RewardRankDepth;
        var rankHeight = Rect.Size.Y - rankDepth;
        rank.AnchoredPosition = new(0, rankHeight);

        // The road ends at the last rank.
        var progress = ladder.GetLadderProgress();
        var lengthAbove = step.NextStep is null ? 0 : rankDepth;
        var height = GetHeight(progress.CurrentProgress);
        ahead.SizeDelta = new(0, rankHeight + lengthAbove);
        everReached.SizeDelta = new(0, GetHeight(progress.MaxProgress));
        reached.SizeDelta = new(0, height);

        // The portrait stands at the end of the reached road, but never on a rank.
        player.AnchoredPosition = new(0, progress.CurrentProgress < step.RequiredResourceAmount
            ? MathF.Min(height, rankHeight - PortraitDistance)
            : MathF.Max(height, rankHeight + PortraitDistance));

        float GetHeight(long amount) =>
            rankHeight * GetFraction(amount, minProgress, step.RequiredResourceAmount)
            + lengthAbove * GetFraction(amount, step.RequiredResourceAmount, maxProgress);
    }

    /// <summary>0 up to the start of the range, 1 from its end on. Below the first step and above the last one, the range is empty.</summary>
    static float GetFraction(long amount, long from, long to) => amount >= to ? 1 : amount <= from ? 0 : (float)(amount - from) / (to - from);
}
