using System.Collections;
using System.Numerics;
using Quorvel.Battle;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Simulation;
using TargetId = Quorvel.ItemAnimation.TargetId;

namespace Quorvel.Debug;

/// <summary>
/// Shows the art of battles without simulating them: heroes on two boards shoot at monsters that walk by, for judging the look and the cost.
/// Controlled by the page "TechArt" of the debug panel.
/// </summary>
public sealed class ArtBattleTestScene : Component
{
    const int Seed = 42, MonsterTargetStart = 3000, UnitsAtFirst = 4;
    const float SecondsFromPoseToShot = 0.5f, SecondsOnPath = 9;

    [Authored] BoardPositions boardPositionsOwn = null!;
    [Authored] BoardPositions boardPositionsOther = null!;
    [Authored] Transform monsterParent = null!;
    [Authored] Transform unitParent = null!;
    [Authored] Transform projectileParent = null!;
    [Authored] Text textBenchmark = null!;
    [Authored] SceneObject statsPanel = null!;

    /// <summary>The names of everything that can be shown.</summary>
    [Authored] string[] monsters = [], units = [], projectiles = [];

    readonly Dictionary<string, SceneObject> templates = [];
    readonly HashSet<UnitPosition> occupied = [];
    readonly List<Shot> shots = [];

    /// <summary>Reset for each volley, so that all volleys fire the same projectiles.</summary>
    readonly RandomWrapper random = new(Seed);

    Side[] sides = [];
    string visualization = MultiVisualizationView.DefaultVisualization;
    float sinceMonster, sinceShot;
    int targetIdCounter = MonsterTargetStart, sortOrderCounter;

    internal IReadOnlyList<string> Monsters => monsters;
    internal IReadOnlyList<string> Units => units;
    internal IReadOnlyList<string> Projectiles => projectiles;

    /// <summary>New monsters are drawn at random from these.</summary>
    internal IReadOnlyList<string> ShownMonsters { get; set; } = [];
    internal IReadOnlyList<string> ShownUnits { get; set; } = [];
    internal IReadOnlyList<string> ShownProjectiles { get; set; } = [];

    internal int UnitCount => occupied.Count;
    internal int MonsterCount => sides.Sum(side => side.Monsters.Count);
    internal bool IsFullyOccupied => occupied.Count == boardPositionsOwn.UnitPositions.Count;

    /// <summary>Shows the state of the benchmark, and its result.</summary>
    internal string BenchmarkText { set => textBenchmark.Content = value; }

    internal bool AreStatsShown { set => statsPanel.SetActive(value); }

    static DebugArtBattleTestSceneOptions Options => DebugArtBattleTestSceneOptions.Instance;

    protected override void OnStart() => StartRoutine(Load());

    IEnumerator Load()
    {
        foreach (string name in (string[])[.. monsters, .. units, .. projectiles])
        {
            var load = AssetSystem.Load<SceneObject>(name);
            yield return load;
            templates[name] = load.Result!;
        }
        (ShownMonsters, ShownUnits, ShownProjectiles) = (monsters, units, projectiles);
        boardPositionsOwn.Initialize();
        boardPositionsOther.Initialize();
        sides = [new(boardPositionsOwn), new(boardPositionsOther)];
        for (int i = 0; i < UnitsAtFirst; i++)
            SpawnUnit();
        Options.Control(this);
    }

    protected override void OnDestroyed() => Options.Control(null);

    protected override void OnUpdate(float dt)
    {
        if (sides.Length == 0)
            return;
        if ((sinceMonster += dt) > Options.MonsterSpawnFrequency)
        {
            sinceMonster %= Options.MonsterSpawnFrequency;
            SpawnMonster();
        }
        if ((sinceShot += dt) > Options.ShootFrequency)
        {
            sinceShot %= Options.ShootFrequency;
            Shoot();
        }
        foreach (var side in sides)
            side.Walk(dt / SecondsOnPath);
        for (int i = shots.Count - 1; i >= 0; i--)
            if (!Fly(shots[i], dt))
                shots.RemoveAt(i);
    }

    /// <summary>Adds one for each player, in the same slot.</summary>
    internal void SpawnUnit()
    {
        if (IsFullyOccupied)
        {
            Diagnostics.Error("Playfield is fully occupied. Can not spawn any more Units.");
            return;
        }
        string name = Draw(ShownUnits);
        UnitPosition[] free = [.. boardPositionsOwn.UnitPositions.Where(slot => !occupied.Contains(slot))];
        var slot = free[Rnd.Range(0, free.Length)];
        occupied.Add(slot);
        foreach (var side in sides)
        {
            var unit = Take<UnitView>(name, unitParent);
            unit.ShowAsPreview(name, side.Board.GetUnitWorldPosition(slot));
            unit.Find<UnitBackground>()?.SetMergeRank(Options.MergeRank, name);
            ShowVisualization(unit);
            unit.ItemAnimationContainer.Play();
            unit.SpawnAnimation?.Play();
            side.Units.Add(unit);
        }
    }

    void SpawnMonster()
    {
        string name = Draw(ShownMonsters);
        foreach (var side in sides)
        {
            var monster = Take<MonsterView>(name, monsterParent);
            monster.TargetItem.TargetId = new(0, targetIdCounter++);
            monster.PathPosition = 0;
            monster.ItemAnimationContainer.Play();
            monster.UpdateSpeed(1);
            side.Monsters.Add(monster);
        }
    }

    void Shoot()
    {
        random.Reset();
        for (int i = 0; i < sides[0].Units.Count; i++)
        {
            string projectile = ShownProjectiles[random.Range(0, ShownProjectiles.Count)];
            foreach (var side in sides)
            {
                if (side.Monsters.LastOrDefault() is not { } target)
                    continue;
                var unit = side.Units[i];
                var way = target.Transform.Position - unit.Transform.Position;
                unit.RotationTransform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(way.X, -way.Y));
                unit.CurrentItemAnimationContainer?.Play();
                Animations.Play(unit.CurrentAnimator, Animations.UnitAnimations.Shoot);
                shots.Add(new(projectile, unit, target, target.TargetId) { Age = -SecondsFromPoseToShot });
            }
        }
    }

    /// <returns>Whether it is still flying.</returns>
    bool Fly(Shot shot, float dt)
    {
        shot.Age += dt;
        if (shot.Age < 0)
            return true;
        bool hasTarget = shot.Target.TargetId == shot.TargetId;
        if (shot.View is null)
        {
            if (!hasTarget || !shot.Source.IsAlive())
                return false;
            shot.View = Take<ProjectileView>(shot.Projectile, projectileParent);
            ShowVisualization(shot.View);
            shot.View.ItemAnimationContainer.TargetId = shot.TargetId;
            shot.View.ItemAnimationContainer.Play();
            shot.From = shot.Source.Transform.Position;
        }
        float progress = Math.Min(1, shot.Age / Options.ProjectileDuration);
        if (hasTarget)
            shot.View.Position = Vector3.Lerp(shot.From, shot.Target.Transform.Position, progress);
        if (progress < 1 && hasTarget)
            return true;
        if (hasTarget)
            shot.View.TriggerHitEffects();
        shot.View.Release(releaseInstantly: false);
        return false;
    }

    internal void ClearUnits()
    {
        foreach (var side in sides)
        {
            foreach (var unit in side.Units)
                unit.Release(releaseInstantly: true);
            side.Units.Clear();
        }
        occupied.Clear();
    }

    internal void ClearAll()
    {
        ClearUnits();
        shots.Clear();
        foreach (var side in sides)
            side.Monsters.Clear();
        ItemAnimationObjectPool.Instance.Clear(cancelPendingLoadOperations: true, destroyActiveAssets: true);
    }

    internal void PlayUnitMergeAnimation()
    {
        foreach (var unit in sides.SelectMany(side => side.Units))
            unit.MergeAnimation?.Play();
    }

    internal void ToggleAscended()
    {
        string ascended = VisualizationType.Ascended.ToName();
        visualization = visualization == ascended ? MultiVisualizationView.DefaultVisualization : ascended;
        foreach (var unit in sides.SelectMany(side => side.Units))
            ShowVisualization(unit);
    }

    void ShowVisualization(EntityView view)
    {
        if (view.HasVisualization(visualization))
            view.CurrentVisualizationName = visualization;
    }

    T Take<T>(string name, Transform parent) where T : EntityView
    {
        _ = ItemAnimationObjectPool.Instance.Get(templates[name], out var made, parent);
        var view = made!.Get<T>()!;
        view.MoveToTop(ref sortOrderCounter);
        return view;
    }

    static string Draw(IReadOnlyList<string> names) => names[Rnd.Range(0, names.Count)];

    /// <summary>One of the two boards.</summary>
    sealed class Side(BoardPositions board)
    {
        internal BoardPositions Board { get; } = board;
        internal List<UnitView> Units { get; } = [];

        /// <summary>The newest last.</summary>
        internal List<MonsterView> Monsters { get; } = [];

        internal void Walk(float way)
        {
            for (int i = Monsters.Count - 1; i >= 0; i--)
            {
                var monster = Monsters[i];
                monster.PathPosition += way;
                monster.Position = Board.RelativeToWorldPosition((Fix64)Math.Min(1, monster.PathPosition), 0);
                monster.UpdateFacingDirection();
                monster.ArrangeByDepth();
                if (monster.PathPosition < 1)
                    continue;
                Monsters.RemoveAt(i);
                monster.Release(releaseInstantly: false);
            }
        }
    }

    sealed class Shot(string projectile, UnitView source, MonsterView target, TargetId targetId)
    {
        internal string Projectile { get; } = projectile;
        internal UnitView Source { get; } = source;
        internal MonsterView Target { get; } = target;

        /// <summary>Tells whether the target is still the same monster, as removed ones are reused.</summary>
        internal TargetId TargetId { get; } = targetId;
        internal ProjectileView? View { get; set; }
        internal Vector3 From { get; set; }
        internal float Age { get; set; }
    }
}
