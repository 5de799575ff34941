using System.Globalization;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>One power-up to look at or to pick.</summary>
public sealed class BattlePowerUpReelItemView : Component
{
    [Authored] Button selectionButton = null!;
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
        Action<PlayerPowerUpInfo>? callback)
    {
        (powerUpInfo, powerUpSelectedAction) = (info, callback);
        SetView(info, icon, level, maxLevel, stats);
    }

    public void SetView(PlayerPowerUpInfo info, Sprite? icon, int level, int maxLevel, IReadOnlyList<(string Value, string Label)>? stats)
    {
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
