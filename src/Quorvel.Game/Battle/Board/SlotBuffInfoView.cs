using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Localization;
using Quorvel.Simulation;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>The bubble over a slot that describes its buff and sells it.</summary>
public sealed class SlotBuffInfoView : Component
{
    [Authored] BalancingValuesDisplayConfiguration balancingValuesConfig = null!;
    [Authored] OutsideAreaClickDetector outsideAreaClickDetector = null!;
    [Authored] SceneObject container = null!;
    [Authored] DefaultButton purchaseBuffButton = null!;
    [Authored] Text manaCost = null!, modifierName = null!, modifierValue = null!;

    /// <summary>Largest distance from the middle in world units, which keeps bubbles over the outer slots on the screen.</summary>
    [Authored] float largestX = 3;

    [Inject] readonly IMessageHubService messageHubService = null!;
    [Inject] readonly IVisualizationPositionProvider positionProvider = null!;
    [Inject] readonly IPlayersDataProvider playersDataProvider = null!;
    [Inject] readonly SimulationController simulationController = null!;

    UnitPosition unitPosition = UnitPosition.UndefinedBoardPosition;
    int cost;

    protected override void OnStart()
    {
        messageHubService.Subscribe<BattleMessages.ShowSlotBuffInfoMessage>(Show, this);
        messageHubService.Subscribe<BattleMessages.HideSlotBuffInfoMessage>(_ => Hide(), this);
        messageHubService.Subscribe<BattleMessages.RestartBattleMessage>(_ => Hide(), this);
        messageHubService.Subscribe<BattleMessages.PlayerManaChangedMessage>(OnPlayerManaChanged, this);
    }

    protected override void OnEnabled() => container.SetActive(false);
    protected override void OnDisabled() => Hide();

    protected override void OnDestroyed() => messageHubService?.UnsubscribeAll(this);

    void Show(BattleMessages.ShowSlotBuffInfoMessage message)
    {
        Hide();
        var buff = message.UnitSlotBuff;
        (unitPosition, cost) = (message.Position, buff.ManaCost);

        // The bubble is in the slot's world space, so it stays over the slot when the battle scrolls.
        var slot = positionProvider.GetUnitWorldPosition(unitPosition, isOwnUnit: true);
        Transform.Position = slot with { X = Math.Clamp(slot.X, -largestX, largestX) };

        var statName = buff.ModifierTag.GetStatName();

        // A unit's attack speed is in attacks per second, but a slot buff adds a percentage.
        var type = buff.ModifierTag == ModifierTag.AttackSpeed ? FormattingType.Percentage : balancingValuesConfig.GetFormattingType(statName);
        var value = BalancingValuesDisplayConfiguration.FormatValue(type, (Fix64)buff.Value);
        modifierName.Content = Loca.GetText($"{LocaKeys.Features.Unit.StatNames.StatNamesKey}.{statName}");
        modifierValue.Content = buff.Value >= 0 ? "+" + value : value;
        manaCost.Content = NumberLocalization.ToSimpleValue(cost);
        var mana = simulationController.CurrentFrame.State.GetPlayerEntity(playersDataProvider.GetOwnPlayerId())!.GetMana();
        purchaseBuffButton.SetInteractable(mana >= cost, desaturateOnDisable: true);
        container.SetActive(true);
        outsideAreaClickDetector.OutsideBackgroundClicked += Hide;
    }

    void Hide()
    {
        outsideAreaClickDetector.OutsideBackgroundClicked -= Hide;
        container.SetActive(false);
    }

    void OnPlayerManaChanged(BattleMessages.PlayerManaChangedMessage message)
    {
        if (container.ActiveSelf && message.PlayerId == playersDataProvider.GetOwnPlayerId())
            purchaseBuffButton.SetInteractable(message.NewMana >= cost, desaturateOnDisable: true);
    }

    [AuthoredAction]
    public void Buy()
    {
        Hide();
        messageHubService.Publish(new BattleMessages.BuySlotBuffMessage(
            simulationController.CurrentFrame.Tick, playersDataProvider.GetOwnPlayerId(), unitPosition));
    }
}
