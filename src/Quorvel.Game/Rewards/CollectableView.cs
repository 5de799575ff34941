using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Rewards;

/// <summary>The card of one thing that can be had: a reward, a unit, a spell, a power-up, a room … Touched, it tells more about it.</summary>
public sealed class CollectableView : UiBehaviour
{
    const float HalfTurnSeconds = 0.11f, HalfHopSeconds = 0.13f, HopHeight = 34;

    /// <summary>In the order of <see cref="UnitRarity"/>.</summary>
    [Authored] ImageStateSelector? background;
    [Authored] Image icon = null!;
    [Authored] Text? amount;
    [Authored] Text? title;
    [Authored] SceneObject? collectedState;
    [Authored] SceneObject? lockedState;

    /// <summary>Covers the card as long as it lies face down.</summary>
    [Authored] SceneObject? back;

    [Inject] readonly CollectableLooks looks = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IUiService ui = null!;

    /// <summary>What is shown; nothing before the first time.</summary>
    public CollectableUiData Data { get; private set; } = new();

    /// <summary>For whoever has more to tell about it than the card itself.</summary>
    public Action<CollectableUiData>? OnCollectableClicked { get; set; }

    /// <summary>Picture, name, description and amount of the thing that is shown.</summary>
    public CollectableLook Look { get; private set; }

    public void Show(CollectableUiData uiData)
    {
        Data = uiData;
        Look = looks.Of(uiData);
        background?.SetState((int)Look.Worth);
        icon.Sprite = Look.Icon;
        amount?.Content = Look.Amount;
        title?.Content = Look.Title;
        ShowCollected(false);
        ShowLockState(false);
        back?.SetActive(false);
    }

    /// <summary>Its name would give it away.</summary>
    public void LayFaceDown()
    {
        back!.SetActive(true);
        ShowTitleName(false);
    }

    public Sequence TurnOver()
    {
        Tween.Kill(Transform, complete: true);
        return new Sequence()
            .Append(Transform.TweenScale(new Vector3(0, 1, 1), HalfTurnSeconds).Ease(EaseKind.InQuad))
            .Call(ShowFace)
            .Append(Transform.TweenScale(1, HalfTurnSeconds).Ease(EaseKind.OutBack))
            .On(Transform);

        void ShowFace()
        {
            back!.SetActive(false);
            ShowTitleName(true);
        }
    }

    /// <summary>A new hero hops for joy when his card has turned over.</summary>
    public Sequence Hop()
    {
        var figure = icon.Rect;
        Tween.Kill(figure, complete: true);
        var ground = figure.AnchoredPosition;
        return new Sequence()
            .Append(figure.TweenAnchored(ground + new Vector2(0, HopHeight), HalfHopSeconds).Ease(EaseKind.OutQuad))
            .Append(figure.TweenAnchored(ground, HalfHopSeconds).Ease(EaseKind.InQuad))
            .On(figure);
    }

    public void ShowReward(IReward? reward) => Show(new() { Reward = reward });
    public void ShowUnit(UnitDefinition unit) => Show(new() { UnitDefinition = unit });

    public void ShowCollected(bool isClaimed) => collectedState?.SetActive(isClaimed);
    public void ShowLockState(bool isLocked) => lockedState?.SetActive(isLocked);
    public void ShowTitleName(bool active) => title?.Owner.SetActive(active);

    [AuthoredAction]
    public void Click()
    {
        if (OnCollectableClicked is not null)
            OnCollectableClicked(Data);
        else if (Data.Reward is { } reward)
            messageHub.Publish(new RewardMessages.ShowItemRewardInfo(reward, new(reward) { LadderStep = Data.LadderStep }));
        else
            ui.Open(Data);
    }
}
