using System.Numerics;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Rewards;

/// <summary>The card of an item, such as a reward, unit, spell, power-up or room. Tapping it opens a description.</summary>
public sealed class CollectableView : UiBehaviour
{
    const float HalfTurnSeconds = 0.11f, HalfHopSeconds = 0.13f, HopHeight = 34;

    public const float TurnSeconds = 2 * HalfTurnSeconds;

    /// <summary>In the order of <see cref="UnitRarity"/>.</summary>
    [Authored] ImageStateSelector? background;
    [Authored] CardFieldView? field;
    [Authored] Image icon = null!;
    [Authored] Text? amount;
    [Authored] Text? title;
    [Authored] SceneObject? collectedState;
    [Authored] SceneObject? lockedState;

    /// <summary>Covers the card while it lies face down.</summary>
    [Authored] SceneObject? back;

    [Inject] readonly CollectableLooks looks = null!;
    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IUiService ui = null!;

    /// <summary>The item shown; empty before the first call of <see cref="Show"/>.</summary>
    public CollectableUiData Data { get; private set; } = new();

    /// <summary>Replaces the default info popup.</summary>
    public Action<CollectableUiData>? OnCollectableClicked { get; set; }

    /// <summary>The presentation of the item shown.</summary>
    public CollectableLook Look { get; private set; }

    public void Show(CollectableUiData uiData)
    {
        Data = uiData;
        Look = looks.Of(uiData);
        background?.SetState((int)Look.Worth);
        field?.Show(Look.UnitId);
        icon.Sprite = Look.Icon;
        amount?.Content = Look.Amount;
        title?.Content = Look.Title;
        ShowCollected(false);
        ShowLockState(false);
        back?.SetActive(false);
    }

    /// <summary>Covers the card, and hides the name that would reveal it.</summary>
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

    /// <summary>Lets a new hero jump after its card has turned over.</summary>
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
