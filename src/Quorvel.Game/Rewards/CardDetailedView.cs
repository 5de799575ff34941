using System.Numerics;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Rewards;

/// <summary>A large card that flies in face down and turns over to reveal a reward. Unit cards also show the unit's progress to its next level.</summary>
public sealed class CardDetailedView : UiBehaviour
{
    const float FlightSeconds = 0.4f;
    static readonly Quaternion tilted = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -0.4f);

    [Authored] CollectableView card = null!;

    /// <summary>Stars that burst out from behind the card when it turns over.</summary>
    [Authored] SceneObject stars = null!;

    /// <summary>Only for newly unlocked castle features: players know the other rewards, or can look them up.</summary>
    [Authored] Text description = null!;
    [Authored] SceneObject unitDetails = null!;
    [Authored] Text rarity = null!;
    [Authored] Text level = null!;
    [Authored] Text count = null!;
    [Authored] Slider progressSlider = null!;

    /// <summary>Replaces the other slider when there are enough cards.</summary>
    [Authored] Slider fullProgressSlider = null!;
    [Authored] SceneObject readyNote = null!;

    [Inject] readonly IUnitsDataProvider units = null!;
    [Inject] readonly IResourcesDataProvider resources = null!;

    Vector2 place;

    protected override void OnCreated() => place = Rect.AnchoredPosition;

    /// <returns>A sequence that ends when the reward is revealed.</returns>
    /// <param name="from">The height, below its resting place, from which the card flies in.</param>
    public Engine.Sequence Fly(IReward reward, float from)
    {
        Tween.Kill(Rect, complete: true);
        card.ShowReward(reward);
        card.LayFaceDown();
        description.Content = card.Look.Headline.Length > 0 ? card.Look.Description : "";
        ShowUnitDetails(reward);
        Owner.SetActive(true);
        stars.SetActive(false);
        return new Engine.Sequence()
            .Join(Rect.TweenAnchored(place, FlightSeconds).From(place with { Y = from }).Ease(EaseKind.OutBack))
            .Join(Rect.TweenScale(1, FlightSeconds).From(new Vector3(0.1f)).Ease(EaseKind.OutBack))
            .Join(Rect.TweenRotate(default, FlightSeconds).From(tilted))
            .Call(() => stars.SetActive(true))
            .Append(card.TurnOver())
            .On(Rect);
    }

    void ShowUnitDetails(IReward reward)
    {
        var unit = RewardHelpers.TryGetUnitReward(reward, out var cards)
            ? units.GetUnit(cards.Resource.GetTrait<UnitCardResourceTrait>()!.UnitDefinition)
            : null;
        unitDetails.SetActive(unit is not null);
        if (unit is null)
            return;

        var held = resources.GetResourceAmount(cards!.Resource);
        var required = units.GetRequiredCardsAmountForNextLevel(unit.Definition.Rarity, unit.Level);
        var canGrow = unit.Level < unit.Definition.GetMaximumCardLevel();
        var isReady = canGrow && held >= required;
        rarity.Content = unit.Definition.Rarity.GetLocalizedName();
        level.Content = NumberLocalization.ToShortLevelText(unit.Level);
        count.Content = canGrow ? NumberLocalization.ToProgress(held, required) : NumberLocalization.ToSimpleValue(held);
        progressSlider.Owner.SetActive(!isReady);
        fullProgressSlider.Owner.SetActive(isReady);
        readyNote.SetActive(isReady);
        (progressSlider.Max, progressSlider.Value) = (required, canGrow ? held : 0);
    }
}
