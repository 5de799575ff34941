using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Rewards;

public enum RewardAmountPosition
{
    Default = 0,
    None = 1,
    AddToName = 2,
}

/// <summary>Anything the game gives.</summary>
public class RewardView : Component
{
    [Authored] Image? insufficientBackgroundImage;
    [Authored] ObjectStateSelector? rarityFrame;
    [Authored] Image rewardIcon = null!;
    [Authored] protected Text amount = null!;
    [Authored] Text? rewardName;
    [Authored] Image? rewardTypeIcon;
    [Authored] Text? rewardTypeLabel;
    [Authored] Button? rewardInfoButton;

    IReward? shownReward;
    protected IconFactory Icons { get; private set; } = null!;
    protected IRewardDataProvider RewardData { get; private set; } = null!;
    protected IGameDefinitionDataProvider Definitions { get; private set; } = null!;

    public Action<IReward>? OnRewardClicked { get; set; }
    public SceneObject? HeaderObject => rewardName?.Owner;

    [Inject]
    internal void InjectBase(IconFactory iconFactory, IRewardDataProvider rewardDataProvider, IGameDefinitionDataProvider gameDefinitionDataProvider) =>
        (Icons, RewardData, Definitions) = (iconFactory, rewardDataProvider, gameDefinitionDataProvider);

    protected override void OnCreated() => rewardInfoButton?.OnClick.Add(() =>
    {
        if (shownReward is not null)
            OnRewardClicked?.Invoke(shownReward);
    });

    /// <param name="dropChance">For views that show chances; this one does not.</param>
    /// <param name="subsequentDropChance">See <paramref name="dropChance"/>.</param>
    public virtual void SetReward(
        IReward? reward, RewardAmountPosition amountPosition = RewardAmountPosition.Default, decimal? dropChance = null,
        decimal? subsequentDropChance = null, object? entity = null)
    {
        if (reward is null)
        {
            CoreLogger.Warning(LoggerGame.Game_Ui, "null reward cannot be displayed!");
            return;
        }
        shownReward = reward;
        amount.Owner.SetActive(amountPosition == RewardAmountPosition.Default);
        SetRewardTypeInfo(null, null);
        switch (reward)
        {
            case ResourceReward resource:
                SetResourceReward(resource, amountPosition);
                break;
            case RandomReward random:
                SetRandomReward(random, dropChance, subsequentDropChance, entity);
                break;
            case LootContainerReward or UnlockFeatureReward:
                SetSingleAmountReward(reward);
                break;
            case InventoryItemReward item:
                UpdateView(Icons.GetInventoryItemIcon(item.InventoryItem), "");
                break;
            case UnlockPowerUpReward powerUp:
                UpdateView(Icons.GetPowerUpIcon(powerUp.PowerupDefinition.DefinitionId), "");
                break;
            case UnlockSpellReward spell:
                UpdateView(Icons.GetSpellIcon(spell.SpellDefinition), spell.SpellDefinition.SpellRarity.ToString());
                break;
            case SpellReward spell:
                SetName(Loca.GetSpellName(spell.SpellDefinition.DefinitionId));
                SetAmountText(spell.Amount);
                UpdateView(Icons.GetSpellIcon(spell.SpellDefinition), spell.SpellDefinition.SpellRarity.ToString());
                break;
            case UnlockRoomReward room:
                UpdateView(Icons.GetFeatureIcon(room.RoomDefinition.DefinitionId), "");
                break;
            case UnlockQuestTypeReward quest:
                UpdateView(Icons.GetFeatureIcon(quest.QuestType?.ToString() ?? ""), "");
                break;
            case RandomCardReward cards:
                SetName(RewardData.GetNameTranslation(cards));
                amount.Content = NumberLocalization.ToStackCount(cards.Amount);
                UpdateView(Icons.GetRandomCardIcon(cards.Rarity), "");
                break;
            default:
                CoreLogger.Error(LoggerGame.Game_Ui, $"Reward with type {reward.GetType().Name} is not supported.", this);
                break;
        }
    }

    protected virtual void SetResourceReward(ResourceReward reward, RewardAmountPosition amountPosition)
    {
        SetAmountText(reward.Amount);
        string name = reward.Resource.GetLocalizedName(reward.Amount);
        SetName(reward.Amount > 0 && amountPosition == RewardAmountPosition.AddToName ? $"{reward.Amount} {name}" : name);
        // The cards of a unit are as rare as the unit.
        string id = reward.Resource.DefinitionId;
        string rarity = Definitions.Exists<UnitDefinition>(id) ? Definitions.Get<UnitDefinition>(id).Rarity.ToString() : "";
        UpdateView(Icons.GetRewardIcon(reward), rarity);
    }

    protected virtual void SetAmountText(long value) => amount.SetFormatted("{0}", value);

    void SetSingleAmountReward(IReward reward)
    {
        SetName(RewardData.GetNameTranslation(reward));
        amount.Owner.SetActive(false);
        UpdateView(Icons.GetRewardIcon(reward), "");
    }

    void SetRandomReward(RandomReward reward, decimal? dropChance, decimal? subsequentDropChance, object? entity)
    {
        // A choice of one is none.
        if (reward.GetRewardsWithChances() is [var (only, _)] && !RewardHelpers.IsCollectionReward(only))
        {
            SetReward(only, RewardAmountPosition.Default, dropChance, subsequentDropChance, entity);
            return;
        }
        Owner.Name = $"RewardView_{reward.GetRewardId()}";
        SetSingleAmountReward(reward);
    }

    void SetName(string? name)
    {
        if (rewardName is not null)
            rewardName.Content = name ?? "";
    }

    protected void UpdateView(Sprite? icon, string rarity)
    {
        UpdateView(icon, Color.White);
        if (rarityFrame is null)
            return;
        rarityFrame.Owner.SetActive(rarity.Length > 0);
        if (rarity.Length > 0)
            rarityFrame.SetState(rarity);
    }

    protected void UpdateView(Sprite? icon, Color color)
    {
        rewardIcon.Sprite = icon;
        rewardIcon.Owner.SetActive(true);
        if (insufficientBackgroundImage is not null)
            insufficientBackgroundImage.Color = color;
    }

    public void SetRewardTypeInfo(Sprite? icon, string? label)
    {
        if (rewardTypeLabel is not null)
        {
            rewardTypeLabel.Owner.SetActive(!string.IsNullOrEmpty(label));
            rewardTypeLabel.Content = label ?? "";
        }
        if (rewardTypeIcon is not null)
        {
            rewardTypeIcon.Owner.SetActive(icon is not null);
            rewardTypeIcon.Sprite = icon;
        }
    }
}

/// <summary>Points to the notes about its chances.</summary>
public sealed class RandomRewardView : RewardView
{
    [Authored] SceneObject dropChanceAsterisk = null!;
    [Authored] SceneObject subsequentDropChanceAsterisk = null!;

    public void SetAsteriskStatus(bool dropChance, bool subsequentDropChance)
    {
        dropChanceAsterisk.SetActive(dropChance);
        subsequentDropChanceAsterisk.SetActive(subsequentDropChance);
    }
}

/// <summary>Cards are counted: x12.</summary>
public sealed class UnitRewardView : RewardView
{
    protected override void SetAmountText(long value)
    {
        amount.Content = NumberLocalization.ToStackCount(value);
        amount.Owner.SetActive(true);
    }
}
