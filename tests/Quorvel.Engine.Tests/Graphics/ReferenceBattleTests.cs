using System.Diagnostics;
using System.Reflection;

namespace Quorvel.Engine.Tests;

/// <summary>As full as the game's battles get, with its real pictures: two boards of 15 heroes, and 60 monsters with their health.</summary>
public sealed class ReferenceBattleTests
{
    /// <summary>In milliseconds: 30 frames per second with a third to spare.</summary>
    const double LongestFrame = 22;
    const int MostQuads = 2500, MostCalls = 30, Heroes = 30, Monsters = 60;

    static readonly string assets = EngineOptions.FindAssets();

    sealed class Walk : Component
    {
        public float Phase;
        protected internal override void OnUpdate(float dt)
        {
            Phase += dt;
            Transform.LocalPosition = new(MathF.Sin(Phase) * 4, 7 - Phase % 14, 0);
            Transform.LocalEuler = new(0, 0, MathF.Sin(Phase * 12) * 5);
        }
    }

    sealed class Shoot : Component
    {
        float time;
        protected internal override void OnUpdate(float dt)
        {
            time += dt;
            foreach (var part in Transform.Children)
                if (part.Owner.Name == "aim") part.LocalEuler = new(0, 0, MathF.Sin(time * 3) * 50);
            Transform.LocalScale = new(1, 1 + 0.02f * MathF.Sin(time * 4), 1);
        }
    }

    sealed class Health : Component
    {
        int left = 9999;
        protected internal override void OnUpdate(float dt) => Get<Text>()!.SetFormatted("{0}", left = left > 0 ? left - 7 : 9999);
    }

    [Fact]
    public void A_full_battle_stays_within_its_budgets_and_allocates_nothing()
    {
        using var game = new GameInWindow(720, 1280, Path.Combine(AppContext.BaseDirectory, "stage"));
        // Two decks of five heroes, and the monsters of several waves.
        var figures = Figures("unit_*.svg", 10).Concat(Figures("monster_*Regular.svg", 6));
        Build(
            game.Load(figures.Select(figure => SpriteLoader.LoadFigure(figure))),
            game.Load([SpriteLoader.LoadPicture(Path.Combine(assets, "pictures", "menu_backdrop.svg"))])[0].Sprites[0]);
        game.Run(60);
        var times = new double[600];
        double quads = 0, calls = 0;
        int frame = 0;
        long taken = Memory.TakenBy(times.Length, () =>
        {
            long start = Stopwatch.GetTimestamp();
            game.Run(1);
            times[frame++] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
            quads = Math.Max(quads, Diagnostics.Counter("Quads")!.Value);
            calls = Math.Max(calls, Diagnostics.Counter("DrawCalls")!.Value);
        });
        Assert.Silent(game.Errors);
        // Debug builds box numbers that release builds don't.
        if (typeof(GameLoop).Assembly.GetCustomAttribute<DebuggableAttribute>() is not { IsJITOptimizerDisabled: true }) Assert.Equal(0, taken / times.Length);
        Assert.InRange(quads, Heroes * 8, MostQuads);
        Assert.InRange(calls, 1, MostCalls);
        // Other processes use the CPU too, so only the fastest frames show what a frame costs.
        Array.Sort(times);
        Assert.InRange(times[times.Length / 50], 0, LongestFrame);
    }

    static IEnumerable<string> Figures(string pattern, int count) =>
        Directory.GetFiles(Path.Combine(assets, "figures"), pattern).Where(f => !f.Contains("projectile") && !f.Contains("_ascended")).Order(StringComparer.Ordinal).Take(count);

    static void Build(SpriteSheet[] figures, Sprite ground)
    {
        var eye = new SceneObject("Eye").Add<Camera>();
        (eye.OrthographicSize, eye.Transform.LocalPosition) = (8.6f, new(0, 0, -10));
        var back = new SceneObject("Ground").Add<SpriteRenderer>();
        (back.Sprite, back.SortingOrder) = (ground, -1);

        var heroes = figures.Where(f => f.Name.StartsWith("unit_")).ToArray();
        var monsters = figures.Where(f => f.Name.StartsWith("monster_")).ToArray();
        for (int i = 0; i < Heroes; i++)
        {
            var hero = Figure(heroes[i % heroes.Length], i);
            hero.Transform.LocalPosition = new(-2.2f + i % 5 * 1.1f, i / 5 * 1.1f - (i < 15 ? 5 : 1), 0);
            hero.Add<Shoot>();
        }
        for (int i = 0; i < Monsters; i++)
        {
            var monster = Figure(monsters[i % monsters.Length], Heroes + i);
            monster.Add<Walk>().Phase = i * 0.23f;
            var health = new SceneObject("Health");
            health.Transform.SetParent(monster.Transform, false);
            var text = health.Add<Text>();
            (text.Style, text.Size, text.SortingLayer) = ("Title", 24, "Numbers");
            health.Add<Health>();
        }
    }

    static SceneObject Figure(SpriteSheet sheet, int number)
    {
        var figure = new SceneObject(sheet.Name);
        for (int i = 0; i < sheet.Parts.Count; i++)
        {
            var part = new SceneObject(sheet.Parts[i].Sprite.Name);
            part.Transform.SetParent(figure.Transform, false);
            part.Transform.LocalPosition = new(sheet.Parts[i].Position, 0);
            var r = part.Add<SpriteRenderer>();
            (r.Sprite, r.SortingOrder, r.SortingLayer) = (sheet.Parts[i].Sprite, number * 20 + i, "Unit");
        }
        return figure;
    }
}
