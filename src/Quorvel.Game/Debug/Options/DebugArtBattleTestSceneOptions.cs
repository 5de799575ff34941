using System.Collections;
using Quorvel.Core;
using Quorvel.Engine;
using Quorvel.ItemAnimation;
using Quorvel.Ui;

namespace Quorvel.Debug;

[DebugCategory(TechArt)]
public sealed class DebugArtBattleTestSceneOptions : DebugCustomOptions<DebugArtBattleTestSceneOptions>
{
    const string TechArt = "TechArt", TestScene = "ArtBattleTestScene";
    const int BenchmarkDurationMinutes = 2, BenchmarkSettlingTimeSeconds = 15, BenchmarkSeed = 666;

    ArtBattleTestScene? scene;

    /// <summary>In seconds.</summary>
    [DebugEntry("Projectile Duration", 10, Category = TestScene)] public float ProjectileDuration { get; set => field = value > 0 ? value : field; } = 0.3f;
    [DebugEntry("Shoot Frequency", 11, Category = TestScene)] public float ShootFrequency { get; set => field = value > 0 ? value : field; } = 1;
    [DebugEntry("Monster Spawn Frequency", 12, Category = TestScene)] public float MonsterSpawnFrequency { get; set => field = value > 0 ? value : field; } = 2;
    [DebugEntry("Merge Rank", 13, Category = TestScene, Min = 1, Max = 7)] public int MergeRank { get; set; } = 1;

    /// <summary>The test scene has no views.</summary>
    static bool IsStatsPanelOpen => DebugOptions.IsReady && Get<IUiRegistry>().IsUiOpen(UiViews.Catalogue.StatsPanel);
    ArtBattleTestScene Scene => scene ?? throw new NotNowException($"Start the {TestScene} first.");

    [DebugEntry("Start ArtBattleTestScene", 0)]
    public void StartArtBattleTestScene()
    {
        if (IsStatsPanelOpen)
            ToggleStatsPanel();
        Scenes.Load(TestScene, SceneLoadMode.Single);
    }

    [DebugEntry("Toggle Stats Panel", 1)]
    public void ToggleStatsPanel()
    {
        if (IsStatsPanelOpen)
            Publish(new StatsPanelCloseMessage());
        else
            Get<IUiService>().OpenUi(UiViews.Catalogue.StatsPanel);
    }

    [DebugEntry("Clear Units", 2, Category = TestScene)] public void ClearUnits() => Scene.ClearUnits();
    [DebugEntry("Play Unit Merge Animation", 3, Category = TestScene)] public void PlayUnitMergeAnimation() => Scene.PlayUnitMergeAnimation();
    [DebugEntry("Toggle Ascended", 4, Category = TestScene)] public void ToggleAscended() => Scene.ToggleAscended();

    [DebugEntry("Clear Pool", 5, Category = TestScene)]
    public void ClearPool() => ItemAnimationObjectPool.Instance.Clear(cancelPendingLoadOperations: false, destroyActiveAssets: false);

    /// <summary>Takes a little more than two minutes, then shows and logs the number of frames.</summary>
    [DebugEntry("Benchmark", 6, Category = TestScene)] public void Benchmark() => Scene.StartRoutine(Measure());

    IEnumerator Measure()
    {
        DebugPanel.Instance.Hide();
        Scene.BenchmarkText = "Preparing Benchmark, do not touch any keys...";
        Scene.ClearAll();
        (ShootFrequency, MonsterSpawnFrequency) = (0.2f, 0.2f);
        Rnd.Seed(BenchmarkSeed);
        while (!Scene.IsFullyOccupied)
            Scene.SpawnUnit();
        yield return Wait.Seconds(BenchmarkSettlingTimeSeconds);
        // Hidden, as only the art is to be measured.
        Scene.BenchmarkText = "";
        Scene.AreStatsShown = false;

        int frames = 0;
        for (double end = Time.UnscaledNow + TimeSpan.FromMinutes(BenchmarkDurationMinutes).TotalSeconds; Time.UnscaledNow < end; frames++)
            yield return null;
        var result = $"Pooling: {ItemAnimationConfig.Instance.PoolMode}\n{frames} frames in {BenchmarkDurationMinutes} minute(s)";
        Scene.BenchmarkText = result;
        Scene.AreStatsShown = true;
        Diagnostics.Log(result);
    }

    /// <summary>Adds entries for selecting each piece of art while the scene is running.</summary>
    internal void Control(ArtBattleTestScene? running)
    {
        scene = running;
        DebugCustomHandler.Instance.SetAdditionalEntries(this, running is null ? [] :
        [
            .. Choices("Monsters", running.Monsters, chosen => running.ShownMonsters = chosen),
            .. Choices("Units", running.Units, chosen =>
            {
                running.ShownUnits = chosen;
                running.SpawnUnit();
            }),
            .. Choices("Projectiles", running.Projectiles, chosen => running.ShownProjectiles = chosen),
        ]);
    }

    static IEnumerable<DebugCustomEntryDefinition> Choices(string category, IReadOnlyList<string> all, Action<IReadOnlyList<string>> choose) =>
        all.Select((name, i) => new DebugCustomEntryDefinition(name, category, i + 1, () => choose([name])))
            .Prepend(new($"Random {category}", category, 0, () => choose(all)));
}
