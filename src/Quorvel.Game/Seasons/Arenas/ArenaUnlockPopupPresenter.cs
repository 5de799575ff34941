using System.Collections;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Ladders;
using Quorvel.Rewards;
using Quorvel.Ui;

namespace Quorvel.Arenas;

/// <summary>Presents an arena that the player has just reached.</summary>
public sealed record ArenaInfoPopupData(ArenaUnlockViewData ViewData) : IUiData<ArenaInfoPopupData>
{
    public static AssetReferenceUiDefinition View => UiViews.Catalogue.ArenaUnlockPopup;
    public static ArenaInfoPopupData Sample
    {
        get
        {
            ArenaDefinition arena = new("arena_3");
            arena.Update("", 3, [], [], arena.GarrisonData);
            return new(new ArenaUnlockViewData(arena, new("arena_ladder_step_250", 0, 250, []), [new() { UnitDefinition = SampleRewards.Unit }]));
        }
    }
}

public sealed class ArenaUnlockPopupPresenter : UiPresenter<ArenaInfoPopupData>
{
    /// <summary>Prevents the popup from being closed unseen.</summary>
    const float CloseButtonDelay = 2;

    /// <summary>The cards turn over one after another, after the arena has appeared.</summary>
    const float FirstCardDelay = 0.7f, CardDelay = 0.12f;
    const string Trainer = "hero_trainer";

    [Authored] RectTransform content = null!;
    [Authored] ArenaInfoView view = null!;
    [Authored] SceneObject closeButton = null!;
    [Authored] AnimatedIconView trainer = null!;

    [Inject] readonly IMessageHubService messageHub = null!;

    protected override void OnSetInitialData()
    {
        view.SetData(UiData.ViewData);
        trainer.LoadAndPlayIllustration(Trainer, Animations.AnimatedIconAnimations.Idle);
        Layout.Rebuild(content);
        closeButton.SetActive(false);
        StartRoutine(ShowCloseButton());
        StartRoutine(ShowUnlocks());
    }

    IEnumerator ShowUnlocks()
    {
        List<CollectableView> cards = [];
        view.Owner.FindAll(cards);
        cards.ForEach(card => card.LayFaceDown());
        yield return Wait.Seconds(FirstCardDelay);
        foreach (var card in cards)
        {
            var turn = card.TurnOver();
            if (card.Data.UnitDefinition is not null)
                turn.Call(() => card.Hop());
            yield return Wait.Seconds(CardDelay);
        }
    }

    IEnumerator ShowCloseButton()
    {
        yield return Wait.Seconds(CloseButtonDelay);
        closeButton.SetActive(true);
        closeButton.Transform.TweenScale(1, 0.2f).From(new System.Numerics.Vector3(0.6f)).Ease(EaseKind.OutBack);
    }

    protected override void OnClosed() => messageHub.Publish(new RewardMessages.RewardsCollectionCompleted());
}
