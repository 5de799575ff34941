using Quorvel.Core;
using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Ladders;
using Quorvel.Localization;
using Quorvel.Ui;

namespace Quorvel.Units;

/// <summary>A hero of the collection with the player's progress on it, or an empty slot.</summary>
public sealed class TrainingRoomUnitView : UiBehaviour
{
    public enum UnitState
    {
        Available = 0,

        /// <summary>The player has reached the hero's arena, but not won its card yet.</summary>
        NotFound = 1,

        /// <summary>The player has not reached the hero's arena yet.</summary>
        Locked = 2,

        Empty = 3,
    }

    [Authored] UnitUnlockedView unlockedView = null!;
    [Authored] UnitLockedView? lockedView;
    [Authored] SceneObject? emptyView;
    [Authored] SceneObject? unitUpgradeableIndicator;
    [Authored] SceneObject? newBadge;

    [Inject] readonly IMessageHubService messageHub = null!;
    [Inject] readonly IUnitsDataProvider units = null!;
    [Inject] readonly IResourcesDataProvider resources = null!;
    [Inject] readonly IArenaLadderDataProvider arenaLadder = null!;

    /// <summary>null for an empty slot.</summary>
    public UnitDefinition? UnitDefinition { get; private set; }
    public int Level { get; private set; }
    public Action<UnitDefinition>? UnitSelected { get; set; }

    /// <summary>Shows the hero in the state that follows from the player's progress.</summary>
    public void Show(UnitDefinition unit, bool isNew = false)
    {
        if (units.GetUnit(unit) is { Level: var level })
        {
            var bill = LevelUpBill.Of(unit, level, units, resources);
            SetupAvailable(unit, level, bill.OwnedCards, bill.RequiredCards, isNew);
        }
        else
        {
            SetupLocked(unit, arenaLadder.HasPlayerReachedArena(unit.ArenaUnlockId) ? UnitState.NotFound : UnitState.Locked);
        }
    }

    public void SetupAvailable(UnitDefinition unit, int level, long ownedCards, long requiredCards, bool isNew)
    {
        Setup(unit, UnitState.Available, level, ownedCards, requiredCards);
        UpdateNewBadge(isNew);
    }

    public void SetupLocked(UnitDefinition unit, UnitState state)
    {
        Setup(unit, state, 0, 0, 0);
        UpdateNewBadge(isNew: false);
    }

    public void SetupEmpty()
    {
        Setup(null, UnitState.Empty, 0, 0, 0);
        UpdateNewBadge(isNew: false);
    }

    public void UpdateNewBadge(bool isNew) => newBadge?.SetActive(isNew);
    public void SetShakeEffectEnabled(bool enabled) => unlockedView.SetShakeEffectEnabled(enabled);

    [AuthoredAction]
    public void FireSelectUnit()
    {
        if (UnitDefinition is { } unit)
            UnitSelected?.Invoke(unit);
        else
            messageHub.Publish(new FloatingTextMessages.SpawnFloatingTextMessage(LocaKeys.Base.Hints.EmptyUnitSlot));
    }

    void Setup(UnitDefinition? unit, UnitState state, int level, long ownedCards, long requiredCards)
    {
        (UnitDefinition, Level) = (unit, level);
        unlockedView.Owner.SetActive(state == UnitState.Available);
        lockedView?.Owner.SetActive(state is UnitState.NotFound or UnitState.Locked);
        emptyView?.SetActive(state == UnitState.Empty);
        unitUpgradeableIndicator?.SetActive(state == UnitState.Available && ownedCards >= requiredCards && level < unit!.GetMaximumCardLevel());
        if (state == UnitState.Available)
            unlockedView.SetData(unit!, level, ownedCards, requiredCards);
        else if (unit is not null)
            lockedView?.SetData(unit, state);
    }
}
