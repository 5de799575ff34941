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

/// <summary>Shows the season pass's level and the progress to the next one. Tokens won fly here.</summary>
sealed class SeasonPassAccessButtonView : Component
{
    [Authored] SceneObject container = null!;

    /// <summary>Shown while there are unclaimed rewards.</summary>
    [Authored] SceneObject collectState = null!;
    [Authored] Image seasonPassBackgroundImage = null!;
    [Authored] TargetItemProgressSlider currentLevelProgress = null!;

    /// <summary>Behind the main bar: where it will end when all tokens have landed.</summary>
    [Authored] Slider maxProgress = null!;
    [Authored] Text currentLevelText = null!;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly ISeasonPassLadderDataProvider seasonPass = null!;
    [Inject] readonly ISpriteProvider sprites = null!;

    public TargetId TargetId => currentLevelProgress.TargetId;

    [AuthoredAction]
    public void OpenSeasonPassPanel() => messageHub.Publish(new GameStateMessages.ChangeStateMessage(MainMenuStateEvents.SwitchToSeasonPass));

    /// <summary>Tokens that are still flying may belong to the previous level. The amount is negative until they have landed.</summary>
    protected override void OnCreated() =>
        currentLevelProgress.SetTextFn = bar => bar.Text!.SetFormatted("{0}/{1}", Math.Max(0, bar.Amount), bar.MaxAmount);

    protected override void OnEnabled()
    {
        messageHub.Subscribe<LadderMessages.LadderStepClaimedMessage>(_ => SetView(), this);
        messageHub.Subscribe<LadderMessages.SeasonPassPurchasedMessage>(_ => SetView(), this);
        messageHub.Subscribe<LadderMessages.SeasonPassLevelUpdateMessage>(_ => SetView(), this);
        messageHub.Subscribe<SeasonPassMessages.SeasonEnded>(_ => SetView(), this);
        messageHub.Subscribe<ResourceMessages.ResourceUpdatedMessage>(OnResourceUpdatedMessage, this);
        SetView();
    }

    protected override void OnDisabled() => messageHub.UnsubscribeAll(this);

    void OnResourceUpdatedMessage(ResourceMessages.ResourceUpdatedMessage message)
    {
        // Trophies unlock the season pass.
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
        (maxProgress.Min, maxProgress.Max, maxProgress.Value) = (start, step.RequiredResourceAmount, seasonPass.GetFreeLadderProgress().MaxProgress);
        currentLevelText.SetSimpleValue(level - 1);
        collectState.SetActive(seasonPass.HasUnclaimedRewards());
    }

    async Task ShowSeason()
    {
        var (banner, button) = seasonPass.GetSeasonSpriteKeys();
        seasonPassBackgroundImage.Sprite = await sprites.GetAssetSpriteAdhoc(button);
        // Preloads the banner of the season pass's screen, which would otherwise appear after everything else.
        await sprites.GetAssetSpriteAdhoc(banner);
    }

    public void ModifyProgress(long change) => currentLevelProgress.Amount += change;
}
