using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.ItemAnimation;
using Quorvel.Ladders;
using Quorvel.Localization;
using Quorvel.SeasonPass;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

/// <summary>The level of the season, and how far it is to the next. Tokens that are won fly in here.</summary>
sealed class SeasonPassAccessButtonView : Component
{
    [Authored] SceneObject container = null!;

    /// <summary>Something waits to be taken.</summary>
    [Authored] SceneObject collectState = null!;
    [Authored] Image seasonPassBackgroundImage = null!;
    [Authored] TargetItemProgressSlider currentLevelProgress = null!;
    [Authored] Text currentLevelText = null!;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly ISeasonPassLadderDataProvider seasonPass = null!;
    [Inject] readonly ISpriteProvider sprites = null!;

    public TargetId TargetId => currentLevelProgress.TargetId;

    [AuthoredAction]
    public void OpenSeasonPassPanel() => messageHub.Publish(new GameStateMessages.ChangeStateMessage(MainMenuStateEvents.SwitchToSeasonPass));

    protected override void OnEnabled()
    {
        messageHub.Subscribe<LadderMessages.LadderStepClaimedMessage>(_ => SetView(), this);
        messageHub.Subscribe<LadderMessages.SeasonPassPurchasedMessage>(_ => SetView(), this);
        messageHub.Subscribe<LadderMessages.SeasonPassLevelUpdateMessage>(_ => SetView(), this);
        messageHub.Subscribe<ResourceMessages.ResourceUpdatedMessage>(OnResourceUpdatedMessage, this);
        SetView();
    }

    protected override void OnDisabled() => messageHub.UnsubscribeAll(this);

    void OnResourceUpdatedMessage(ResourceMessages.ResourceUpdatedMessage message)
    {
        // With trophies the pass unlocks.
        if (message.Resource.DefinitionId == ResourceIds.Trophies)
            SetView();
    }

    public void SetView()
    {
        container.SetActive(seasonPass.HasSeasonPassUnlocked());
        if (!container.ActiveSelf)
            return;
        ShowSeason().Forget();
        int level = seasonPass.GetCurrentLevelIndex();
        var step = seasonPass.GetFreeLadderSteps()[level];
        long start = step.PreviousStep?.RequiredResourceAmount ?? 0;
        currentLevelProgress.MinValue = 0;
        currentLevelProgress.SetAmount(
            Math.Min(seasonPass.GetFreeLadderProgress().CurrentProgress, step.RequiredResourceAmount) - start, Math.Max(1, step.RequiredResourceAmount - start));
        currentLevelText.SetSimpleValue(level - 1);
        collectState.SetActive(seasonPass.HasUnclaimedRewards());
    }

    async Task ShowSeason()
    {
        var (banner, button) = seasonPass.GetSeasonSpriteKeys();
        seasonPassBackgroundImage.Sprite = await sprites.GetAssetSpriteAdhoc(button);
        // The pass opens under it: loaded only then, it would come after everything else.
        await sprites.GetAssetSpriteAdhoc(banner);
    }

    public void ModifyProgress(long change) => currentLevelProgress.Amount += change;
}
