using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.SceneObjects;
using Quorvel.Ui;

namespace Quorvel.Units;

/// <param name="ParentView">The tapped tile.</param>
/// <param name="ActivatedCallback">null disables the button.</param>
/// <param name="RequiredResource">0 if no upgrade is available.</param>
public sealed record UnitSelectedViewData(
    TrainingRoomUnitView ParentView,
    Action<UnitDefinition>? ActivatedCallback,
    Action<UnitDefinition> UpgradeCallback,
    Action<UnitDefinition> CancelCallback,
    long RequiredResource,
    long AvailableResource,
    string ActiveButtonLocaKey,
    string UpgradeButtonLocaKey,
    Sprite? Icon);

/// <summary>The menu of a tapped hero tile.</summary>
public sealed class UnitSelectedView : UiBehaviour
{
    [Authored] UnitCardView unitCardView = null!;
    [Authored] Text nameText = null!;
    [Authored] Text levelText = null!;
    [Authored] DefaultButton activateButton = null!;
    [Authored] Text activateText = null!;
    [Authored] SceneObject infoButton = null!;
    [Authored] GenericActionButton upgradeButton = null!;
    [Authored] OutsideAreaClickDetector outsideAreaClickDetector = null!;

    UnitSelectedViewData data = null!;

    public bool IsShown => Owner.ActiveSelf;

    public void Show(UnitSelectedViewData shown)
    {
        Hide();
        data = shown;
        Owner.SetActive(true);
        Rect.MoveOver(shown.ParentView.Rect);

        var unit = shown.ParentView.UnitDefinition!;
        unitCardView.SetUnitDefinition(unit);
        nameText.Content = unit.GetLocalizedName();
        levelText.Content = NumberLocalization.ToShortLevelText(shown.ParentView.Level);
        activateText.Content = Loca.GetText(shown.ActiveButtonLocaKey);
        activateButton.SetInteractable(shown.ActivatedCallback is not null, desaturateOnDisable: true);

        var canUpgrade = shown.RequiredResource > 0;
        upgradeButton.Owner.SetActive(canUpgrade);
        infoButton.SetActive(!canUpgrade);
        if (canUpgrade)
        {
            var color = shown.AvailableResource < shown.RequiredResource ? upgradeButton.NotEnoughResourceColor : upgradeButton.DefaultResourceColor;
            upgradeButton.ShowTwoLineContent(
                Loca.GetText(shown.UpgradeButtonLocaKey), NumberLocalization.ToSimpleValue(shown.RequiredResource), color, shown.Icon);
        }

        outsideAreaClickDetector.OutsideBackgroundClicked += OnBackgroundClicked;
    }

    protected override void OnLateUpdate(float dt) => Rect.MoveOver(data.ParentView.Rect);

    public void Hide()
    {
        outsideAreaClickDetector.OutsideBackgroundClicked -= OnBackgroundClicked;
        Owner.SetActive(false);
    }

    [AuthoredAction] public void ActivateUnit() => data.ActivatedCallback?.Invoke(data.ParentView.UnitDefinition!);
    [AuthoredAction] public void UnitInfo() => data.UpgradeCallback(data.ParentView.UnitDefinition!);

    void OnBackgroundClicked() => data.CancelCallback(data.ParentView.UnitDefinition!);
}
