using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.SeasonPass;
using Quorvel.Ticks;
using Quorvel.Ui;

namespace Quorvel.Leaderboards;

/// <summary>Opens the leaderboard with the given ranking.</summary>
public sealed record LeaderBoardUiData(RankingType InitialRankingType) : IUiData<LeaderBoardUiData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.LeaderboardPanel;
    public static LeaderBoardUiData Sample => new(RankingType.Trophies);
}

/// <summary>The top 100 players by trophies or critical damage, and the player's own position.</summary>
public sealed class LeaderboardPresenter : UiPresenter<LeaderBoardUiData>
{
    const float OwnRowHeight = 0.5f;

    [Authored] DynamicCulledListLayouter list = null!;
    [Authored] TabButtonView trophiesTab = null!;
    [Authored] TabButtonView criticalDamageTab = null!;
    [Authored] Text headerText = null!;
    [Authored] SceneObject seasonTime = null!;
    [Authored] TimeText seasonTimeText = null!;
    [Authored] LoadedPicture seasonBackground = null!;
    [Authored] SceneObject positionNote = null!;
    [Authored] Text positionNoteText = null!;

    [Inject] readonly IRankingService rankings = null!;
    [Inject] readonly ISeasonPassLadderDataProvider seasonPass = null!;
    [Inject] readonly ITickProvider ticks = null!;
    [Inject] readonly IUiService ui = null!;

    protected override void OnLoaded()
    {
        trophiesTab.SetData(Loca.GetText(LocaKeys.Features.Leaderboard.TabTrophies), null, "");
        criticalDamageTab.SetData(Loca.GetText(LocaKeys.Features.Leaderboard.TabCriticalDamage), null, "");
        trophiesTab.OnClick += _ => ShowTab(RankingType.Trophies);
        criticalDamageTab.OnClick += _ => ShowTab(RankingType.CriticalDamage);
    }

    protected override void OnOpening() => ticks.Subscribe(UpdateSeasonTime, TriggerType.OncePerSecond);

    protected override void OnSetInitialData()
    {
        seasonBackground.Show(seasonPass.GetSeasonSpriteKeys().Button);
        UpdateSeasonTime(0);
        ShowTab(UiData.InitialRankingType);
    }

    protected override void OnClosed() => ticks.Unsubscribe(UpdateSeasonTime, TriggerType.OncePerSecond);

    void UpdateSeasonTime(float dt) => seasonTimeText.SetTime(seasonPass.GetRemainingTime());

    void ShowTab(RankingType type)
    {
        var isTrophies = type == RankingType.Trophies;
        trophiesTab.SetSelected(isTrophies);
        criticalDamageTab.SetSelected(!isTrophies);
        headerText.Content = Loca.GetText(isTrophies ? LocaKeys.Features.Leaderboard.HeaderTrophies : LocaKeys.Features.Leaderboard.HeaderCriticalDamage);
        seasonTime.SetActive(isTrophies);

        var ranking = rankings.RequestPlayerRanking(type);
        var own = ranking.PlayerPosition!;
        list.Show<LeaderboardItemView, RankingPlayerVO>(ranking.Top100, (row, entry) => row.SetData(type, entry, entry.PlayerId == own.PlayerId));

        var place = ranking.Top100.FindIndex(entry => entry.PlayerId == own.PlayerId);
        positionNote.SetActive(place < 0);
        if (place >= 0)
            list.JumpTo(ranking.Top100.Count - 1 - place, OwnRowHeight);
        else
            positionNoteText.Content = Loca.GetText(LocaKeys.Features.Leaderboard.PlayerPositionNote, [Write(type, ranking.Top100[^1].Score + 1), Write(type, own.Score)]);
        LetRowsFlyIn();
    }

    /// <summary>Animates the player's own row first, then the others by their distance from it.</summary>
    void LetRowsFlyIn()
    {
        list.ImmediateUpdate();
        List<LeaderboardItemView> rows = [];
        list.Owner.FindAll(rows);
        if (rows.Count == 0)
            return;
        var first = rows.Find(row => row.IsOwn) ?? rows.MaxBy(row => row.Transform.Position.Y)!;
        int place = 0;
        foreach (var row in rows.OrderBy(row => MathF.Abs(row.Transform.Position.Y - first.Transform.Position.Y)))
            row.FlyIn(place++);
    }

    static string Write(RankingType type, long score) => type == RankingType.Trophies
        ? $"{NumberLocalization.ToSimpleValue(score)} {IconFactory.GetInlineIcon("trophies")}"
        : $"{NumberLocalization.ToPercentage(score / 100.0, 0)} {IconFactory.GetInlineIcon("critical")}";

    [AuthoredAction] public void ShowPrizes() => ui.OpenUi(UiViews.Catalogue.LeaderboardRewardsPopup);
}

/// <summary>A player on the leaderboard.</summary>
public sealed class LeaderboardItemView : UiBehaviour
{
    /// <summary>In seconds.</summary>
    const float FlightLength = 0.24f, FlightDelay = 0.03f, PulseLength = 0.4f;
    static readonly Vector3 pulse = new(0.03f);

    /// <summary>The colours of the ranks with a medal, followed by that of all others.</summary>
    [Authored] List<Color> rankColors = [];
    [Authored] Color highlightBackgroundColor;

    /// <summary>The animated content; the position of the row itself is controlled by the list.</summary>
    [Authored] RectTransform content = null!;
    [Authored] Image background = null!;
    [Authored] SceneObject highlight = null!;
    [Authored] ImageStateSelector medal = null!;
    [Authored] Text rankText = null!;
    [Authored] Image portrait = null!;
    [Authored] Text nameText = null!;
    [Authored] ImageStateSelector scoreIcon = null!;
    [Authored] Text scoreText = null!;

    [Inject] readonly IconFactory icons = null!;

    public bool IsOwn { get; private set; }

    public void SetData(RankingType type, RankingPlayerVO entry, bool isOwn)
    {
        IsOwn = isOwn;
        Tween.Kill(content, complete: true);
        var hasMedal = entry.Rank <= medal.AvailableStates;
        medal.Owner.SetActive(hasMedal);
        if (hasMedal)
            medal.SetState((int)entry.Rank - 1);
        highlight.SetActive(isOwn);
        background.Color = isOwn ? highlightBackgroundColor : hasMedal ? rankColors[(int)entry.Rank - 1] : rankColors[^1];
        rankText.SetFormatted("{0}", entry.Rank);
        portrait.Sprite = icons.GetPlayerPortrait(entry.PortraitId);
        nameText.Content = Text.Escape(entry.PlayerName);
        scoreIcon.SetState(GetScoreIcon(type));
        scoreText.Content = type == RankingType.CriticalDamage ? NumberLocalization.ToPercentage(entry.Score / 100.0, 0) : NumberLocalization.ToSimpleValue(entry.Score);
    }

    int GetScoreIcon(RankingType type)
    {
        if ((int)type < scoreIcon.AvailableStates)
            return (int)type;
        CoreLogger.Error(LoggerGame.Game_Ui, $"No score sprite configured for ranking type {type}");
        return 0;
    }

    /// <param name="place">The position in the sequence of animated rows.</param>
    public void FlyIn(int place)
    {
        Tween.Kill(content, complete: true);
        content.TweenAnchored(default, FlightLength).From(new Vector2(Rect.Rect.Width, 0)).Ease(EaseKind.OutQuad).Delay(FlightDelay * place);
        if (IsOwn)
            content.TweenPunchScale(pulse, PulseLength, vibrato: 1, elasticity: 0).Delay(FlightLength);
    }
}
