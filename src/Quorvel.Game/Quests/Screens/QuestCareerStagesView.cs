using System.Numerics;
using Quorvel.Data;
using Quorvel.Data.Tasks;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Quests;

/// <summary>A horizontal list of the career stages, which snaps to the one nearest to the centre.</summary>
public sealed class QuestCareerStagesView : UiBehaviour, IBeginDrag, IEndDrag
{
    /// <summary>In seconds.</summary>
    const float SnapLength = 0.25f, SwellLength = 0.2f, SwipeReach = 0.25f;
    static readonly Vector3 swell = new(0.04f);

    [Authored] RowList stages = null!;
    [Authored(From = Search.Self)] ScrollView scrollView = null!;
    [Authored(From = Search.Self)] ScrollViewScaler scaler = null!;
    [Inject] readonly IGameDefinitionDataProvider definitions = null!;

    readonly List<QuestCareerStageRowView> rows = [];
    Action<QuestlineDefinition> onSelectionChanged = null!;
    QuestlineDefinition? selected;

    RectTransform Content => scrollView.Content!;

    /// <param name="selectionChanged">Also called for the initial stage.</param>
    public void Init(QuestlineDefinition questline, Action<QuestlineDefinition> selectionChanged)
    {
        onSelectionChanged = selectionChanged;
        selected = questline;
        rows.Clear();
        stages.Show<QuestCareerStageRowView, QuestlineDefinition>([.. definitions.GetAll<QuestlineDefinition>().OrderBy(stage => stage.Order)], (row, stage) =>
        {
            rows.Add(row);
            row.Show(stage, SetCurrent);
        });
        Scroll(questline, seconds: 0);
        scaler.ScaleElements();
        selectionChanged(questline);
    }

    public void SetCurrent(QuestlineDefinition questline)
    {
        Scroll(questline, SnapLength);
        if (questline == selected)
            return;
        selected = questline;
        Find(questline).Transform.TweenPunchScale(swell, SwellLength, elasticity: 0).Delay(SnapLength).Unscaled();
        onSelectionChanged(questline);
    }

    QuestCareerStageRowView Find(QuestlineDefinition questline) => rows.Find(row => row.Stage == questline)!;

    void Scroll(QuestlineDefinition questline, float seconds)
    {
        Tween.Kill(Content);
        scrollView.Velocity = default;
        var way = GetDistance(Find(questline));
        var target = Content.AnchoredPosition with { X = Content.AnchoredPosition.X - way };
        if (seconds > 0)
            Content.TweenAnchored(target, seconds).Ease(EaseKind.OutQuad).Unscaled();
        else
            Content.AnchoredPosition = target;
    }

    /// <summary>The distance from the viewport's centre.</summary>
    float GetDistance(QuestCareerStageRowView row) =>
        Rect.InverseTransformPoint(row.Rect.TransformPoint(new(row.Rect.Rect.Center, 0))).X - Rect.Rect.Center.X;

    public void OnBeginDrag(PointerEvent e) => Tween.Kill(Content);

    /// <summary>Takes the swipe's velocity into account, so that a short, quick swipe also moves to the next stage.</summary>
    public void OnEndDrag(PointerEvent e)
    {
        var way = scrollView.Velocity.X * SwipeReach;
        SetCurrent(rows.MinBy(row => MathF.Abs(GetDistance(row) + way))!.Stage);
    }
}
