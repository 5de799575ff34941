using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;
using Quorvel.Ui;

namespace Quorvel.Battle;

/// <summary>
/// The buff of a slot: first for sale, then active for units created there. The object stays active with its parts hidden
/// until the battle exists, because only active objects receive the message that announces it.
/// </summary>
public sealed class SlotBuffView : Component
{
    /// <summary>How long the slot looks bought after the command, without the battle's confirmation.</summary>
    const uint TicksUntilAnswer = 3;

    [Authored] ModifierIconDefinitions modifierIconDefinitions = null!;

    // Shown while the buff is for sale.
    [Authored] Button purchaseInfoButton = null!;
    [Authored] Image purchaseInfoIcon = null!;

    /// <summary>Enabled while the player can afford the buff.</summary>
    [Authored] ShineEffect purchaseShine = null!;
    [Authored] UiRaycaster purchaseRaycaster = null!;

    // Shown once it has been bought.
    [Authored] SpriteRenderer buffIcon = null!, buffBackground = null!;
    [Authored] SceneObject unlockVfx = null!;
    [Authored] ParticleSystem buffShineParticles = null!;

    [Inject] readonly IMessageHubService messageHubService = null!;
    [Inject] readonly IPlayersDataProvider playersDataProvider = null!;
    [Inject] readonly SimulationController simulationController = null!;

    UnitSlotBuff? unitSlotBuff;
    UnitPosition unitPosition = UnitPosition.UndefinedBoardPosition;

    /// <summary>The tick of a purchase that the battle has not confirmed yet.</summary>
    uint? purchaseTick;

    public bool HasSlotBuff => unitSlotBuff is { ModifierTag: not ModifierTag.None };

    IReadOnlyPlayerEntity OwnPlayer => simulationController.CurrentFrame.State.GetPlayerEntity(playersDataProvider.GetOwnPlayerId())!;

    public void Init(UnitSlotBuff? buff, UnitPosition position)
    {
        unlockVfx.SetActive(false);
        unitSlotBuff = buff;
        if (!HasSlotBuff)
        {
            Owner.SetActive(false);
            return;
        }

        unitPosition = position;
        purchaseInfoIcon.Sprite = modifierIconDefinitions.GetIcon(buff!.ModifierTag);
    }

    protected override void OnEnabled()
    {
        messageHubService.Subscribe<BattleMessages.BuySlotBuffMessage>(OnBuySlotBuff, this);
        messageHubService.Subscribe<BattleMessages.PlayerManaChangedMessage>(OnPlayerManaChanged, this);
        messageHubService.Subscribe<BattleMessages.SimulationInitialized>(OnSimulationInitialized, this);

        // While a unit is being placed, taps go to the slot instead of its offer.
        messageHubService.Subscribe<BattleMessages.PrepareUnitSpawnOnTap>(_ => purchaseRaycaster.Enabled = false, this);
        messageHubService.Subscribe<BattleMessages.EndUnitSpawnOnTap>(_ => purchaseRaycaster.Enabled = true, this);
    }

    protected override void OnDisabled() => messageHubService.UnsubscribeAll(this);

    protected override void OnUpdate(float dt)
    {
        if (purchaseTick is not { } tick || simulationController.CurrentFrame.Tick <= tick + TicksUntilAnswer)
            return;

        // The purchase fails if the mana was spent in the same tick.
        purchaseTick = null;
        if (!OwnPlayer.HasPurchasedSlotBuff(unitPosition))
            UpdatePurchasedState(hasBeenPurchased: false, playUnlockAnimation: false);
    }

    void OnSimulationInitialized(BattleMessages.SimulationInitialized message)
    {
        if (!HasSlotBuff)
            return;

        purchaseTick = null;
        if (unitSlotBuff!.ManaCost == 0)
        {
            UpdatePurchasedState(hasBeenPurchased: true, playUnlockAnimation: false);
        }
        else
        {
            SetPurchaseIndicators(OwnPlayer.GetMana());
            UpdatePurchasedState(hasBeenPurchased: false, playUnlockAnimation: true);
        }
    }

    void OnPlayerManaChanged(BattleMessages.PlayerManaChangedMessage message)
    {
        if (message.PlayerId == playersDataProvider.GetOwnPlayerId())
            SetPurchaseIndicators(message.NewMana);
    }

    void SetPurchaseIndicators(int availableMana)
    {
        if (!HasSlotBuff)
            return;
        var canPay = availableMana >= unitSlotBuff!.ManaCost;
        purchaseInfoIcon.Desaturate(!canPay);
        purchaseShine.Enabled = canPay;
    }

    [AuthoredAction]
    public void ShowOffer() =>
        messageHubService.Publish(new BattleMessages.ShowSlotBuffInfoMessage(unitPosition, unitSlotBuff!));

    void OnBuySlotBuff(BattleMessages.BuySlotBuffMessage message)
    {
        if (message.PlayerId != playersDataProvider.GetOwnPlayerId() || message.Position != unitPosition)
            return;
        purchaseTick = message.ExecutionTick;
        UpdatePurchasedState(hasBeenPurchased: true, playUnlockAnimation: true);
    }

    void UpdatePurchasedState(bool hasBeenPurchased, bool playUnlockAnimation)
    {
        unlockVfx.SetActive(hasBeenPurchased && playUnlockAnimation);
        purchaseInfoButton.Owner.SetActive(!hasBeenPurchased);
        buffBackground.Owner.SetActive(hasBeenPurchased);
        buffIcon.Owner.SetActive(hasBeenPurchased);
        if (!hasBeenPurchased)
        {
            buffShineParticles.Stop(clear: true);
            return;
        }

        buffBackground.Sprite = modifierIconDefinitions.GetBackground(unitSlotBuff!.ModifierTag);
        buffIcon.Sprite = modifierIconDefinitions.GetIcon(unitSlotBuff.ModifierTag);
        buffShineParticles.Play();
    }
}
