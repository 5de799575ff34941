using System.Globalization;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Simulation;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>A power-up to look at or to select.</summary>
public sealed class BattlePowerUpReelItemView : Component
{
    /// <summary>The index of their frame, after those for the rarities.</summary>
    const int PowerUpFrame = 4;

    [Authored] Button selectionButton = null!;
    [Authored] ImageStateSelector? rarityFrame;
    [Authored] Image iconImage = null!;
    [Authored] Text? powerUpLabel;
    [Authored] List<Text> statsInfos = [];
    [Authored] List<StarView> stars = [];
    [Authored] SceneObject? selectedEffect;

    Action<PlayerPowerUpInfo>? powerUpSelectedAction;
    PlayerPowerUpInfo? powerUpInfo;

    public string? PowerUpId => powerUpInfo?.PowerUpId;

    public static string GetPowerUpName(PlayerPowerUpInfo info) => Loca.GetText(info.PowerUpType == PlayerPowerUpType.ManaPowerUp
        ? $"{LocaKeys.Features.Units.Names.NamesKey}.{info.PowerUpId}"
        : $"{LocaKeys.Features.Battle.PowerUps.Names.NamesKey}.{info.PowerUpId}");

    protected override void OnEnabled()
    {
        SetButtonInteraction(false);
        SetViewSelectionEffect(false);
    }

    public void SetFinalView(PlayerPowerUpInfo info, Sprite? icon, Action<PlayerPowerUpInfo>? callback) =>
        SetFinalView(info, icon, 0, 0, null, callback);

    public void SetFinalView(
        PlayerPowerUpInfo info,
        Sprite? icon,
        int level,
        int maxLevel,
        IReadOnlyList<(string Value, string Label)>? stats,
        Action<PlayerPowerUpInfo>? callback,
        UnitRarity? rarity = null)
    {
        (powerUpInfo, powerUpSelectedAction) = (info, callback);
        SetView(info, icon, level, maxLevel, stats, rarity);
    }

    /// <param name="rarity">Only units have a rarity; power-ups have their own frame.</param>
    public void SetView(
        PlayerPowerUpInfo info,
        Sprite? icon,
        int level,
        int maxLevel,
        IReadOnlyList<(string Value, string Label)>? stats,
        UnitRarity? rarity = null)
    {
        rarityFrame?.SetState(rarity is { } known ? (int)known : PowerUpFrame);
        if (powerUpLabel is not null)
            powerUpLabel.Content = GetPowerUpName(info);
        iconImage.Sprite = icon;
        for (var i = 0; i < stars.Count; i++)
        {
            stars[i].SetVisible(i < maxLevel);
            if (i < maxLevel)
                stars[i].SetEnabled(i < level);
        }

        for (var i = 0; i < statsInfos.Count; i++)
        {
            var hasStat = i < stats?.Count;
            statsInfos[i].Owner.SetActive(hasStat);
            if (hasStat)
                statsInfos[i].Content = stats![i].Value.Length == 0 ? stats[i].Label : string.Create(
                    CultureInfo.CurrentCulture, $"<style=\"PvEPowerUpBuffNumber\">{stats[i].Value}</style> {stats[i].Label}");
        }
    }

    public void SetButtonInteraction(bool isInteractable) => selectionButton.Interactable = isInteractable;
    public void SetViewSelectionEffect(bool isSelected) => selectedEffect?.SetActive(isSelected);

    [AuthoredAction]
    public void Select()
    {
        if (powerUpInfo is not null)
            powerUpSelectedAction?.Invoke(powerUpInfo);
    }
}

public sealed class StarView : Component
{
    [Authored] SceneObject enabledStar = null!;

    public void SetEnabled(bool isEnabled)
    {
        Owner.SetActive(true);
        enabledStar.SetActive(isEnabled);
    }

    public void SetVisible(bool isVisible) => Owner.SetActive(isVisible);
}
