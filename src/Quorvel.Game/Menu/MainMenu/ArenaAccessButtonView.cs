using Quorvel.Application;
using Quorvel.Assets;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.GameStates;
using Quorvel.ItemAnimation;
using Quorvel.Ladders;
using Quorvel.Localization;
using Quorvel.Rewards;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

/// <summary>Shows the progress to the next arena and the rewards on the way. Trophies won fly here.</summary>
sealed class ArenaAccessButtonView : Component
{
    [Authored] TargetItemProgressSlider arenaLadderProgress = null!;

    /// <summary>Behind the main bar: the player's highest progress, and the position of the next reward.</summary>
    [Authored] Slider arenaLadderMaxProgress = null!, nextRewardProgress = null!;
    [Authored] Image icon = null!;
    [Authored] Text arenaName = null!;
    [Authored] List<SceneObject> unclaimedRewardNotification = [];
    [Authored] Text unclaimedRewardNotificationText = null!;
    [Authored] SceneObject nextRewardNotification = null!;
    [Authored] Image unclaimedRewardIcon = null!, nextReachableRewardIcon = null!;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IArenaLadderDataProvider arenaLadder = null!;
    [Inject] readonly IconFactory icons = null!;
    [Inject] readonly CollectableLooks looks = null!;

    public TargetItem TrophyFlyTarget => arenaLadderProgress;

    [AuthoredAction]
    public void OpenArenaLadder() => messageHub.Publish(new GameStateMessages.ChangeStateMessage(MainMenuStateEvents.SwitchToArenaLadderStateEvent));

    public void SetupUiElements()
    {
        var progress = arenaLadder.GetLadderProgress();
        long last = arenaLadder.GetLastArenaTargetRank();

        // After the last arena there is no next target: the bar is full.
        long next = arenaLadder.GetNextArenaTargetRank();
        if (next <= last)
            next = Math.Max(last, progress.CurrentProgress);
        arenaLadderProgress.MinValue = last;
        arenaLadderProgress.SetAmount(progress.CurrentProgress, next);
        Show(arenaLadderMaxProgress, progress.MaxProgress);

        bool hasUnclaimedRewards = arenaLadder.HasUnclaimedRewards();
        var nextReward = hasUnclaimedRewards ? null : arenaLadder.GetNextReachableRewardStep();
        nextRewardProgress.Owner.SetActive(nextReward is not null);
        nextRewardNotification.SetActive(nextReward is not null);
        if (nextReward is not null)
        {
            Show(nextRewardProgress, nextReward.RequiredResourceAmount);
            nextReachableRewardIcon.Sprite = GetRewardSpriteForStep(nextReward);
        }

        var arena = arenaLadder.GetMaxProgressArena();
        icon.Sprite = icons.GetIconByName(arena.DefinitionId, SpriteCategories.Arena, addPrefix: true);
        arenaName.Content = Loca.GetText(
            LocaKeys.Features.MainMenu.BattleTab.ArenaAccessButton.arena_and_name, [arenaLadder.GetArenaTitle(arena), arenaLadder.GetArenaName(arena)]);
        foreach (var part in unclaimedRewardNotification)
            part.SetActive(hasUnclaimedRewards);
        if (hasUnclaimedRewards)
        {
            unclaimedRewardIcon.Sprite = GetRewardSpriteForStep(progress.NextClaimableStep!);
            unclaimedRewardNotificationText.SetFormatted("{0}", arenaLadder.GetNumberOfUnClaimedSteps());
        }

        void Show(Slider slider, long value) => (slider.Min, slider.Max, slider.Value) = (last, next, value);
    }

    public void ModifyLadderProgress(long change) => arenaLadderProgress.Amount += change;

    Sprite? GetRewardSpriteForStep(LadderStep step)
    {
        if (step.Rewards is [var first, ..])
            return looks.GetRewardIcon(first);
        CoreLogger.Warning(LoggerGame.Game_ArenaLadder, $"No rewards found for step: {step.Id}");
        return null;
    }
}
