using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ui;

namespace Quorvel.Rewards;

public enum RewardAmountPosition
{
    Default = 0,
    None = 1,

    /// <summary>As in "250 gold".</summary>
    AddToName = 2,
}

/// <summary>A reward in a list. For a full card, see <see cref="CollectableView"/>.</summary>
public sealed class RewardView : Component
{
    [Authored] ObjectStateSelector? rarityFrame;
    [Authored] CardFieldView? field;
    [Authored] Image rewardIcon = null!;
    [Authored] Text amount = null!;
    [Authored] Text? rewardName;

    /// <summary>The kind of the reward, for lists that group or explain them.</summary>
    [Authored] Image? rewardTypeIcon;
    [Authored] Text? rewardTypeLabel;

    /// <summary>References to footnotes about the chances of a random reward.</summary>
    [Authored] SceneObject? dropChanceAsterisk, subsequentDropChanceAsterisk;

    [Inject] readonly CollectableLooks looks = null!;
    [Inject] readonly IMessageHubService messageHub = null!;

    IReward? shownReward;

    /// <summary>Replaces the default info popup.</summary>
    public Action<IReward>? OnRewardClicked { get; set; }

    public void SetReward(IReward? reward, RewardAmountPosition amountPosition = RewardAmountPosition.Default)
    {
        if (reward is null)
        {
            CoreLogger.Warning(LoggerGame.Game_Ui, "null reward cannot be displayed!");
            return;
        }

        shownReward = reward;
        var look = looks.Of(reward);
        rewardIcon.Sprite = look.Icon;
        amount.Content = look.Amount;
        amount.Owner.SetActive(amountPosition == RewardAmountPosition.Default);
        rewardName?.Content = amountPosition == RewardAmountPosition.AddToName && look.Amount.Length > 0 ? $"{look.Amount} {look.Title}" : look.Title;
        rarityFrame?.Owner.SetActive(true);
        rarityFrame?.SetState(look.Worth.ToString());
        field?.Show(look.UnitId);
        SetRewardTypeInfo(null, null);
        SetAsteriskStatus(false, false);
    }

    /// <summary>Call it after <see cref="SetReward"/>, which hides both.</summary>
    public void SetRewardTypeInfo(Sprite? icon, string? label)
    {
        rewardTypeIcon?.Owner.SetActive(icon is not null);
        rewardTypeIcon?.Sprite = icon;
        rewardTypeLabel?.Owner.SetActive(!string.IsNullOrEmpty(label));
        rewardTypeLabel?.Content = label ?? "";
    }

    /// <inheritdoc cref="SetRewardTypeInfo"/>
    public void SetAsteriskStatus(bool dropChance, bool subsequentDropChance)
    {
        dropChanceAsterisk?.SetActive(dropChance);
        subsequentDropChanceAsterisk?.SetActive(subsequentDropChance);
    }

    /// <summary>Opens the description of the reward, or the list of a chest's possible contents.</summary>
    [AuthoredAction]
    public void ShowInfo()
    {
        if (shownReward is null)
            return;
        if (OnRewardClicked is { } tell)
            tell(shownReward);
        else
            messageHub.Publish(new RewardMessages.ShowItemRewardInfo(shownReward));
    }
}
