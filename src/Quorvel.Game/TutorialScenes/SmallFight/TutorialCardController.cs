using System.Globalization;
using Quorvel.Audio;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>The card of a unit type. Its button only shows what an upgrade looks like.</summary>
public sealed class TutorialCardController : Component
{
    [Authored] readonly TutorialUnitPresenter unitPresenter = null!;
    [Authored] readonly string unitDefinitionId = "";
    [Authored] readonly DefaultButton upgradeButton = null!;
    [Authored] readonly Text powerUpText = null!;
    [Inject] readonly IAudioService audioService = null!;
    [Inject] readonly AudioAssetCatalogue audioAssetCatalogue = null!;
    int powerUpLevel = 1;

    protected override void OnEnabled() => upgradeButton.OnClick.Add(OnUpgradeButtonClicked);
    protected override void OnDisabled() => upgradeButton.OnClick.Remove(OnUpgradeButtonClicked);

    void OnUpgradeButtonClicked()
    {
        powerUpLevel++;
        powerUpText.Content = Loca.GetText(LocaKeys.Features.Battle.Generic.ShortLevel) + powerUpLevel.ToString(CultureInfo.InvariantCulture);
        foreach (var unit in unitPresenter.Units)
            if (unit.EntityId.Contains(unitDefinitionId, StringComparison.Ordinal))
                unit.PlayUpgradeAnimation();
        audioService.PlaySoundEffect(audioAssetCatalogue.Battle_Unit_Mana_Power_Up);
    }
}
