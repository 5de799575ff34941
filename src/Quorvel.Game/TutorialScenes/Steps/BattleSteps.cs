using System.Collections;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.InputRestrictions;
using Quorvel.ItemAnimation;
using Quorvel.Simulation;
using Quorvel.Tutorials;
using Quorvel.Ui;

namespace Quorvel.TutorialScenes;

/// <summary>Holds the battle, or lets it go on. It is also what sets the small fight of the intro going.</summary>
sealed class PauseBattleStep : DirectTutorialStep
{
    [Authored] readonly bool pauseBattle;
    [Inject] readonly IMessageHubService messageHubService = null!;

    public override void Execute() => messageHubService.Publish(new BattleMessages.PauseBattleMessage(pauseBattle));
}

sealed class StartObjectivesStep : DirectTutorialStep
{
    [Inject] readonly IMessageHubService messageHubService = null!;

    public override void Execute() => messageHubService.Publish(new BattleMessages.EnableObjectivesMessage());
}

/// <summary>Which cards can be placed; none unless it says so.</summary>
sealed class SetDeckUnitAvailabilityStep : DirectTutorialStep
{
    [Authored] readonly bool[] availableUnits = new bool[InputRestrictionModel.DeckSlots];
    [Inject] readonly IInputRestrictionService inputRestrictionService = null!;

    public override void Execute()
    {
        for (int i = 0; i < InputRestrictionModel.DeckSlots; i++)
            inputRestrictionService.SetUnitSpawningEnabled(i < availableUnits.Length && availableUnits[i], i);
    }
}

/// <summary>Fixes what is offered at every choice of power-ups from now on.</summary>
sealed class SetPowerUpSelectionStep : DirectTutorialStep
{
    [Authored] readonly string power1 = "";
    [Authored] readonly string power2 = "";
    [Authored] readonly string power3 = "";
    [Authored] readonly int randomPreselectedIndex;
    [Authored] readonly bool clearPowerUpOverrides;
    [Inject] readonly TutorialPowerUpOffer offer = null!;

    public override void Execute()
    {
        if (clearPowerUpOverrides)
            offer.Clear();
        else
            offer.Set([power1, power2, power3], randomPreselectedIndex);
    }
}

// ------------------------------------------------------------------ board

[AuthoredType]
sealed class UnitPositionSlotData
{
    [Authored] public TutorialObjectKey SlotKey { get; private set; }
    [Authored] public bool Locked { get; private set; }
}

sealed class SetUnitPositionSlotAvailabilityStep : DirectTutorialStep
{
    [Authored] readonly List<UnitPositionSlotData> unitPositionSlotData = [];
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;
    [Inject] readonly IVisualizationPositionProvider positionProvider = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;

    public override void Execute()
    {
        foreach (var entry in unitPositionSlotData)
            if (registry.GetUiElement(entry.SlotKey)?.Get<UnitPositionSlot>() is { } slot)
                positionProvider.SetUnitSlotLockedByTutorial(playerProvider.GetOwnPlayerId(), slot, entry.Locked);
    }
}

/// <summary>Gives a place on which nobody stands a name of its own: a hand must not point at a taken one.</summary>
sealed class NameFreeSlotStep : DirectTutorialStep
{
    [Authored] readonly TutorialObjectKey tutorialKey;

    /// <summary>This one, if it is free.</summary>
    [Authored] readonly TutorialObjectKey preferred;
    [Inject] readonly SimulationController simulationController = null!;
    [Inject] readonly IBattleSimulationDataProvider battleSimulationDataProvider = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;

    public override void Execute()
    {
        string[] free = [.. battleSimulationDataProvider.GetFreeUnitPositions(simulationController.CurrentFrame.State, playerProvider.GetOwnPlayerId())
            .Select(BoardPositions.GetTutorialKey)];
        if (free.Length > 0 && registry.GetUiElement(free.Contains((string)preferred) ? preferred : free[0]) is { } slot)
            registry.AddUiElement(tutorialKey, "", slot);
    }

    protected override void OnDisabled()
    {
        if (tutorialKey != "")
            registry.RemoveUiElement(tutorialKey, "");
    }
}

sealed class SetUnitPositionSlotHighlightStep : DirectTutorialStep
{
    [Authored] readonly TutorialObjectKey slotKey;
    [Authored] readonly bool highlight;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;

    public override void Execute() => registry.GetUiElement(slotKey)?.Get<UnitPositionSlot>()?.ToggleHighlight(highlight);
}

/// <summary>A unit of the player's deck appears on a free slot. Only while monsters come: at other times the battle refuses.</summary>
sealed class SpawnSpecificUnitStep : DirectTutorialStep
{
    static readonly LocalLogger logger = new(LoggerGame.Game_Tutorial);

    [Authored] readonly string unitName = "";
    [Authored] readonly bool hasNoCost;
    [Inject] readonly SimulationController simulationController = null!;
    [Inject] readonly IBattleSimulationDataProvider battleSimulationDataProvider = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;

    public override void Execute()
    {
        var player = playerProvider.GetOwnPlayerId();
        int index = battleSimulationDataProvider.GetMatchContext().GetPlayer(player)!.Deck.ToList().FindIndex(card => card.DefinitionId == unitName);
        if (index < 0)
            logger.Error($"Player has no unit of type {unitName} in their deck.");
        else
            simulationController.RecordAction(new SpawnSpecificUnitCheatAction(player, simulationController.CurrentFrame.Tick, index, hasNoCost));
    }
}

/// <summary>The hand drags one of the player's units onto another one.</summary>
sealed class ShowMergeTwoUnitsStep : TutorialStep
{
    [Authored] readonly string unitType1 = "";
    [Authored] readonly string unitType2 = "";
    [Authored] readonly float animationDuration;
    [Inject] readonly SimulationController simulationController = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;
    [Inject] readonly IUiService uiService = null!;

    public override IEnumerator Run()
    {
        yield return Wait.EndOfFrame;
        yield return Wait.EndOfFrame;
        IReadOnlyUnitEntity? first = null, second = null;
        yield return Wait.Until(() =>
            (first = FindOwn(unitType1, except: null)) is not null && (second = FindOwn(unitType2, except: first)) is not null);
        yield return uiService.OpenUiAsync(UiViews.Catalogue.TutorialPanel, UiLayers.Tutorial, new TutorialPanelUiData
        {
            ShowHand = true,
            IsDrag = true,
            HandStartTutorialObjectId = BoardPositions.GetTutorialKey(first!.Position),
            OverrideStartObjectUiSpace = true,
            HandTargetTutorialObjectId = BoardPositions.GetTutorialKey(second!.Position),
            OverrideTargetObjectUiSpace = true,
            HandDragAnimationDuration = animationDuration,
        });
    }

    IReadOnlyUnitEntity? FindOwn(string unitType, IReadOnlyUnitEntity? except)
    {
        var player = playerProvider.GetOwnPlayerId();
        foreach (var unit in simulationController.CurrentFrame.State.Units)
            if (unit.OwnerId == player && unit.DefinitionId == unitType && unit.EntityId != except?.EntityId)
                return unit;
        return null;
    }
}

/// <summary>A pest that only walks by, outside the battle's rules.</summary>
sealed class SpawnTutorialMonsterAndMoveOnPathStep : TutorialStep
{
    [Authored] readonly string templateName = "";
    [Authored] readonly float moveSpeed;
    [Authored] readonly int pathId;
    [Authored] readonly bool setTutorialObjectKey;
    [Authored] readonly string tutorialSceneObjectKey = "";
    [Authored] readonly string tutorialSceneObjectGroup = "";
    [Inject] readonly IVisualizationPositionProvider positionProvider = null!;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;
    Fix64 position;

    public override IEnumerator Run()
    {
        var container = ItemAnimationObjectPool.Instance.Get<ItemAnimationContainer>(templateName, out var sceneObject)!;
        var view = sceneObject!.Get<MonsterView>()!;
        container.Play();
        view.SetHealth(0, false);
        if (setTutorialObjectKey)
            registry.AddUiElement(tutorialSceneObjectKey, tutorialSceneObjectGroup, sceneObject);

        while ((position += (Fix64)(moveSpeed * Time.Delta)) < Fix64.One)
        {
            view.PathPosition = (float)position;
            view.Position = positionProvider.GetPathPosition(position, isOnOwnPath: true, pathId);
            view.UpdateSpeed(moveSpeed);
            view.UpdateFacingDirection();
            yield return null;
        }
    }
}

// ------------------------------------------------------------------ waiting

sealed class WaitForSimulationRunningStep : TutorialStep
{
    [Inject] readonly SimulationController simulationController = null!;

    public override IEnumerator Run()
    {
        yield return Wait.Until(() => simulationController.IsAllowedToUpdate);
    }
}

sealed class WaitForBattlePhaseStep : TutorialStep
{
    public enum PhaseContext
    {
        PhaseStart,
        PhaseEnd,
    }

    [Authored] readonly WavePhaseType phaseType;
    [Authored] readonly PhaseContext startOrEnd;
    [Inject] readonly IMessageHubService messageHubService = null!;
    bool messageReceived;

    public override IEnumerator Run()
    {
        if (startOrEnd == PhaseContext.PhaseStart)
            messageHubService.Subscribe<SimulationMessages.WavePhaseStartedMessage>(message => HandlePhaseType(message.Phase.Type), this);
        else
            messageHubService.Subscribe<SimulationMessages.WavePhaseEndedMessage>(message => HandlePhaseType(message.Phase.Type), this);
        yield return Wait.Until(() => messageReceived);
        messageHubService.UnsubscribeAll(this);
    }

    void HandlePhaseType(WavePhaseType type) => messageReceived |= type == phaseType;

    protected override void OnDestroyed() => messageHubService?.UnsubscribeAll(this);
}

/// <summary>The opponent's upgrades do not count.</summary>
sealed class WaitForManaPowerUpTriggeredStep : WaitForMessageStep<BattleMessages.ManaPowerUpMessage>
{
    [Inject] readonly IPlayerProvider playerProvider = null!;
    protected override bool IsMeant(BattleMessages.ManaPowerUpMessage message) => message.PlayerId == playerProvider.GetOwnPlayerId();
}

/// <summary>Only a victory ends it: whoever has lost tries again.</summary>
sealed class WaitForMatchEndedMessageStep : WaitForMessageStep<BattleMessages.MatchEndedMessage>
{
    [Inject] readonly IPlayerProvider playerProvider = null!;
    protected override bool IsMeant(BattleMessages.MatchEndedMessage message) => message.Data.WinningPlayerId == playerProvider.GetOwnPlayerId();
}

/// <summary>Anybody's merge counts.</summary>
sealed class WaitForUnitsMergedStep : WaitForMessageStep<BattleMessages.MergeUnitsMessage>;

sealed class WaitForPowerUpExperienceLevelUnlockedStep : WaitForMessageStep<SimulationMessages.PowerUpExperienceLevelUnlocked>;

/// <summary>Pests walk on the player's own path.</summary>
sealed class WaitForMonstersStep : TutorialStep
{
    [Inject] readonly SimulationController simulationController = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;

    public override IEnumerator Run()
    {
        var player = playerProvider.GetOwnPlayerId();
        yield return Wait.Until(() => AreThere(player));
    }

    bool AreThere(PlayerId player)
    {
        var monsters = simulationController.CurrentFrame.State.Monsters;
        for (int i = 0; i < monsters.Count; i++)
            if (monsters[i].OwnerId == player)
                return true;
        return false;
    }
}

/// <summary>The player has a unit on the board that he can pay to strengthen.</summary>
sealed class WaitForManaPowerUpAvailableStep : TutorialStep
{
    /// <summary>The card of that unit gets this name, too.</summary>
    [Authored] readonly TutorialObjectKey tutorialKey;
    [Inject] readonly SimulationController simulationController = null!;
    [Inject] readonly IBattleSimulationDataProvider battleSimulationDataProvider = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;

    public override IEnumerator Run()
    {
        var player = playerProvider.GetOwnPlayerId();
        var deck = battleSimulationDataProvider.GetMatchContext().GetPlayer(player)!.Deck;
        int card = -1;
        yield return Wait.Until(() => (card = FindAvailable(player, deck)) >= 0);
        if (tutorialKey != "" && registry.GetUiElement($"Duel.Level{card + 1}") is { } level)
            registry.AddUiElement(tutorialKey, "", level);
    }

    protected override void OnDisabled()
    {
        if (tutorialKey != "")
            registry.RemoveUiElement(tutorialKey, "");
    }

    int FindAvailable(PlayerId player, IReadOnlyList<UnitCardData> deck)
    {
        var state = simulationController.CurrentFrame.State;
        var entity = state.GetPlayerEntity(player)!;
        for (int i = 0; i < deck.Count; i++)
        {
            int cost = battleSimulationDataProvider.GetManaPowerUpCost(entity.GetManaPowerUpLevel(deck[i].DefinitionId));
            if (entity.GetMana() >= cost && state.HasUnitOnBoard(player, deck[i].DefinitionId))
                return i;
        }
        return -1;
    }
}

/// <summary>Until a unit is placed, the free slots stay lit, also after a tap or a drop that went wrong.</summary>
sealed class WaitForUnitSpawnRequestMessageStep : TutorialStep
{
    [Inject] readonly IMessageHubService messageHubService = null!;
    [Inject] readonly IBattleSimulationDataProvider battleSimulationDataProvider = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;
    [Inject] readonly SimulationController simulationController = null!;
    [Inject] readonly IPositionProvider positionProvider = null!;
    bool unitSpawned;

    public override IEnumerator Run()
    {
        messageHubService.Subscribe<BattleMessages.SpawnUnitMessage>(_ => unitSpawned = true, this);
        messageHubService.Subscribe<BattleMessages.UnitInteractionUnitDropMessage>(OnDrop, this);
        TouchInput.FingerTap += OnFingerTap;
        yield return Wait.Until(() => unitSpawned);
        StopListening();
    }

    protected override void OnDestroyed() => StopListening();

    void StopListening()
    {
        messageHubService?.UnsubscribeAll(this);
        TouchInput.FingerTap -= OnFingerTap;
    }

    void OnFingerTap(Finger finger) => StartRoutine(ShowSlotsAgain());

    void OnDrop(BattleMessages.UnitInteractionUnitDropMessage message)
    {
        if (!message.ValidDrop)
            StartRoutine(ShowSlotsAgain());
    }

    IEnumerator ShowSlotsAgain()
    {
        yield return Wait.EndOfFrame;
        UnitInteractionHelper.SetUnitViewHighlights(
            battleSimulationDataProvider, playerProvider, simulationController, positionProvider, show: true);
    }
}

/// <summary>The next unit that appears can be found by a key.</summary>
sealed class WaitForUnitViewCreatedMessage : TutorialStep
{
    [Authored] readonly TutorialObjectKey tutorialKey;
    [Authored] readonly string tutorialGroupKey = "";
    [Inject] readonly IMessageHubService messageHubService = null!;
    [Inject] readonly ITutorialSceneObjectRegistry registry = null!;
    [Inject] readonly IPlayerProvider playerProvider = null!;
    bool unitSpawned;

    public override IEnumerator Run()
    {
        messageHubService.Subscribe<BattleMessages.UnitViewSpawnedMessage>(OnUnitSpawned, this);
        yield return Wait.Until(() => unitSpawned);
        messageHubService.UnsubscribeAll(this);
    }

    void OnUnitSpawned(BattleMessages.UnitViewSpawnedMessage message)
    {
        // The rival's units are none of his.
        if (message.PlayerId != playerProvider.GetOwnPlayerId())
            return;
        unitSpawned = true;
        if (tutorialKey != "")
            registry.AddUiElement(tutorialKey, tutorialGroupKey, message.View.Owner);
    }

    protected override void OnDisabled()
    {
        messageHubService.UnsubscribeAll(this);
        if (tutorialKey != "")
            registry.RemoveUiElement(tutorialKey, tutorialGroupKey);
    }
}
