using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>A battle as a designer writes it.</summary>
public sealed class MatchConfig : ConfigAsset
{
    /// <summary>Alone against monsters; otherwise against an opponent who has a board of his own.</summary>
    [Authored] public bool IsPveBattle { get; set; } = true;

    [Authored] public bool UseUnitRange { get; set; } = true;
    [Authored] public int Difficulty { get; set; }
    [Authored] public int PvELevel { get; set; }
    [Authored] public MatchCustomBalancingValues? CustomBalancingValues { get; set; }

    /// <summary>The only units that may be played; none listed: all.</summary>
    [Authored] public List<string> PlayableUnits { get; set; } = [];

    [Authored] public List<BattleObjective> Objectives { get; set; } = [];

    /// <summary>From the start; otherwise a tutorial switches them on.</summary>
    [Authored] public bool ActivateObjectives { get; set; } = true;

    [Authored] public ComponentRef<BoardPositions>? BattlefieldOwn { get; set; }
    [Authored] public ComponentRef<BoardPositions>? BattlefieldOther { get; set; }

    /// <summary>None: the waves that all such battles share.</summary>
    [Authored] public WaveConfig[] Waves { get; set; } = [];

    [Authored] public TutorialKeys TutorialKey { get; set; }

    /// <summary>Through which the configuration was loaded; let go of when the battle is over.</summary>
    public AssetRef<MatchConfig>? LoaderHandle { get; set; }

    /// <summary>The level was won before: winning it again pays nothing.</summary>
    public bool IsReplay { get; set; }

    /// <summary>The player chooses the slot of a new unit.</summary>
    public bool UseManualPlacement => IsPveBattle;

    public bool UseSpells => !IsPveBattle;

    public struct WaveConfig
    {
        [Authored] public int BaseMana;
        [Authored] public int BaseBossHitPoints;
        [Authored] public MonsterInfo[]? PossibleBosses;
        [Authored] public List<MonsterSpawn>? Monsters;
        [Authored] public WarmupConfig Warmup;

        /// <summary>Seconds after the last monster has come.</summary>
        [Authored] public float RestDuration;

        [Authored] public bool WaitForAllMonstersDead;
    }

    public struct MonsterSpawn
    {
        [Authored] public int SecondsSinceStart;
        [Authored] public MonsterInfo MonsterInfo;
        [Authored] public int MonsterAmount;
        [Authored] public float SecondsBetweenMonsters;
        [Authored] public int BaseHealth;
        [Authored] public byte PathId;
    }

    public struct MonsterInfo
    {
        [Authored] public string MonsterId;

        /// <summary>For whoever plans the levels.</summary>
        [Authored] public bool IsNewMonster;
    }
}
