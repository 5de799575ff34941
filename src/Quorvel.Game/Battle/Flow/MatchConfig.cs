using Quorvel.Data;
using Quorvel.Engine;
using Quorvel.Simulation;

namespace Quorvel.Battle;

/// <summary>A battle as authored by a designer.</summary>
public sealed class MatchConfig : ConfigAsset
{
    /// <summary>Whether the player is alone against monsters; otherwise there is an opponent with a second board.</summary>
    [Authored] public bool IsPveBattle { get; set; } = true;

    [Authored] public bool UseUnitRange { get; set; } = true;
    [Authored] public int Difficulty { get; set; }
    [Authored] public int PvELevel { get; set; }
    [Authored] public MatchCustomBalancingValues? CustomBalancingValues { get; set; }

    /// <summary>The only units that may be played. If empty, all may be.</summary>
    [Authored] public List<string> PlayableUnits { get; set; } = [];

    [Authored] public List<BattleObjective> Objectives { get; set; } = [];

    /// <summary>Whether objectives are active from the start; otherwise a tutorial enables them.</summary>
    [Authored] public bool ActivateObjectives { get; set; } = true;

    [Authored] public ComponentRef<BoardPositions>? BattlefieldOwn { get; set; }
    [Authored] public ComponentRef<BoardPositions>? BattlefieldOther { get; set; }

    /// <summary>If empty, the waves shared by all such battles are used.</summary>
    [Authored] public WaveConfig[] Waves { get; set; } = [];

    [Authored] public TutorialKeys TutorialKey { get; set; }

    /// <summary>The handle by which this configuration was loaded. It is released after the battle.</summary>
    public AssetRef<MatchConfig>? LoaderHandle { get; set; }

    /// <summary>The level was won before, so winning it again pays nothing.</summary>
    public bool IsReplay { get; set; }

    /// <summary>Whether the player chooses the slot of a new unit.</summary>
    public bool UseManualPlacement => IsPveBattle;

    public bool UseSpells => !IsPveBattle;

    public struct WaveConfig
    {
        [Authored] public int BaseMana;
        [Authored] public int BaseBossHitPoints;
        [Authored] public MonsterInfo[]? PossibleBosses;
        [Authored] public List<MonsterSpawn>? Monsters;
        [Authored] public WarmupConfig Warmup;

        /// <summary>Seconds after the last monster has spawned.</summary>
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

        /// <summary>Marks the monster as new in the level's preview.</summary>
        [Authored] public bool IsNewMonster;
    }
}
