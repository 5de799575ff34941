namespace Quorvel.Data.Tasks;

// A reference that is absent, or an empty id, widens a task to any thing of its sort.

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

    /// <summary>A tutorial is finished once, whatever the game data say.</summary>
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

/// <summary>Stands in where only the place of a task is known.</summary>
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

/// <summary>Counts one resource or, without one, every resource of a type.</summary>
public abstract class ResourceTask : Task
{
    public ResourceDefinition? ResourceDefinition { get; set; }
    public string ResourceType { get; set; } = "";
}

/// <summary>Counts monsters of a category; without one, those of an id; without either, all.</summary>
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
