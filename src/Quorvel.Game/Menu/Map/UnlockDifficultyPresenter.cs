using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Map;

/// <summary>Announces that the next difficulty is unlocked.</summary>
sealed class UnlockDifficultyPresenter : UiPresenter
{
    [Authored] Text title = null!;

    /// <summary>One per difficulty above the first.</summary>
    [Authored] List<SceneObject> guests = [];
    [Authored] List<MapLevelDifficultySelectorItem> cards = [];

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IPveLadderDataProvider pveLadder = null!;

    protected override void OnOpening()
    {
        int difficulty = pveLadder.GetCurrentDifficulty();
        title.Content = Loca.GetText(LocaKeys.Base.RewardTypes.UnlockFeatureReward_Desc, [Difficulties.GetName(difficulty)]);
        for (int i = 0; i < guests.Count; i++)
            guests[i].SetActive(i + 1 == difficulty);
        for (int i = 0; i < cards.Count; i++)
            cards[i].SetState(isSelected: i == difficulty, isCompleted: i < difficulty, isLocked: i > difficulty, canBeChosen: false);
    }

    /// <summary>Reloads the map however the popup is closed, as no battle is left on it.</summary>
    protected override void OnClosing() => messageHub.Publish(new UiMessages.ForceReloadPveMap());

    protected override void OnClosed() => messageHub.Publish(new UiMessages.PveMapGainsSeen());
}
