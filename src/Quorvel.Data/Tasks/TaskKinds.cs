namespace Quorvel.Data.Tasks;

// If a task's reference is null, or its ID empty, it counts everything of that kind.

public sealed class CollectManaTask : Task;

public sealed class CollectResourceTask : ResourceTask;

public sealed class CraftSpellsTask : Task
{
    public SpellDefinition? SpellDefinition { get; set; }
}

public sealed class DealDamageToMonsterTask : MonsterTask;

public sealed class FinishTutorialTask : Task
{
    /// <summary>The name of the tutorial.</summary>
    public string TutorialKey { get; set; } = "";

    /// <summary>Always 1, whatever the game data says, as a tutorial is only finished once.</summary>
    public override long Amount
    {
        get => 1;
        set { }
    }
}

public sealed class HaveManaTask : Task
{
    public long TargetMana { get; set; }
}

public sealed class HaveResourceTask : ResourceTask;

public sealed class KillMonstersTask : MonsterTask;

public sealed class MergeUnitsTask : UnitTask;

public sealed class OpenChestsTask : Task;

public sealed class PlayBattleWithUnitTask : UnitTask;

public sealed class PlayUnitsWithMergeRankTask : Task
{
    public int MergeRank { get; set; }
    public long UnitAmount { get; set; }
}

/// <summary>A placeholder for a task of which only the entry in a pool is known.</summary>
public sealed class PoolTask : Task;

public sealed class ReachCriticalDamageTask : Task;

public sealed class ReachManaPowerUpLevelTask : Task
{
    /// <summary>0 means the highest level.</summary>
    public int TargetLevel { get; set; }

    public long UnitAmount { get; set; }
}

public sealed class SolveQuestsTask : Task;

public sealed class UpgradeRoomTask : Task
{
    public int TargetLevel { get; set; }
    public required RoomDefinition RoomDefinition { get; set; }
}

public sealed class UpgradeUnitsToLevelTask : UnitTask
{
    public int CardLevel { get; set; }
}

public sealed class UsePowerUpTask : Task
{
    public PowerUpDefinition? PowerUpDefinition { get; set; }
}

public sealed class UseSpellTask : Task
{
    public SpellDefinition? SpellDefinition { get; set; }
}

public sealed class WinBattleWithUnitTask : UnitTask;

public sealed class WinFrenzyModeTask : Task;

/// <summary>Counts one resource or, if none is given, all resources of a type.</summary>
public abstract class ResourceTask : Task
{
    public ResourceDefinition? ResourceDefinition { get; set; }
    public string ResourceType { get; set; } = "";
}

/// <summary>Counts the monsters of a category; without a category, those with an ID; without either, all.</summary>
public abstract class MonsterTask : Task
{
    public string MonsterDefinitionId { get; set; } = "";

    /// <summary><see cref="MonsterCategory.Invalid"/> means no category.</summary>
    public MonsterCategory MonsterCategory { get; set; }
}

public abstract class UnitTask : Task
{
    public UnitDefinition? UnitDefinition { get; set; }
}
