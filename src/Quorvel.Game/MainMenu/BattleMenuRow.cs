using System.Globalization;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Rewards;
using Quorvel.Ui;

namespace Quorvel.MainMenu;

/// <summary>One battle against monsters: whether it was won, and what it gives.</summary>
sealed class BattleMenuRow : UiComponent
{
    [Authored] DefaultButton button = null!;
    [Authored] Text title = null!;
    [Authored] Text number = null!;
    [Authored] ObjectStateSelector node = null!;
    [Authored] SceneObject stars = null!;
    [Authored] List<RewardView> rewards = [];
    [Authored] SceneObject selection = null!;
    [Authored] SceneObject done = null!;
    [Authored] SceneObject locked = null!;

    public Action? Clicked { get; set; }

    protected override void OnCreated() => button.OnClick.Add(() => Clicked?.Invoke());

    public void Show(int level, IReadOnlyList<IReward> gives, bool isWon, bool isNext)
    {
        title.Content = Loca.GetText(string.Create(CultureInfo.InvariantCulture, $"{LocaKeys.Features.PVEMap.Battles.BattlesKey}.Battle{level:00}"));
        number.SetFormatted("{0}", level);
        // Each part of the way ends with somebody big.
        node.SetState(isWon ? "Finished" : level % 4 == 0 ? "Boss" : "Default");
        // The stars that the victory has shown.
        stars.SetActive(isWon);
        for (int i = 0; i < rewards.Count; i++)
        {
            rewards[i].Owner.SetActive(i < gives.Count && !isWon);
            if (i < gives.Count)
                rewards[i].SetReward(gives[i]);
        }

        selection.SetActive(isNext && !isWon);
        done.SetActive(isWon);
        locked.SetActive(!isWon && !isNext);
    }
}
