using System.Numerics;
using Quorvel.Battle;
using Quorvel.Engine;
using Quorvel.Engine.Tests;
using Quorvel.ItemAnimation;

namespace Quorvel.Tests.ItemAnimation;

public sealed class FigureTests : IDisposable
{
    readonly GameFiles files = new();
    readonly List<string> complaints = [];

    public FigureTests()
    {
        StandaloneItemAnimation.Register();
        Diagnostics.Sink = (kind, text, _) => complaints.Add($"{kind}: {text}");
    }

    HeadlessHost game => files.Game;

    public void Dispose() => files.Dispose();

    T Take<T>(string name) where T : EntityView =>
        ItemAnimationObjectPool.Instance.Get(game.Load<SceneObject>(name).Result!)!.Get<T>()!;

    [Fact]
    public void Characters_have_all_objects_that_their_animations_move()
    {
        string[] folders = ["units", "monsters"];
        foreach (string path in folders.SelectMany(folder => Directory.GetFiles(Path.Combine(GameFiles.Assets, folder), "*.xml")))
        {
            string name = Path.GetFileNameWithoutExtension(path);
            if (!name.StartsWith("unit_", StringComparison.Ordinal) && !name.StartsWith("monster_", StringComparison.Ordinal)) continue;
            var view = Take<EntityView>(name);
            view.ItemAnimationContainer.Play();
            foreach (string look in view.VisualizationNames) view.CurrentVisualizationName = look;
            EngineObject.Destroy(view.Owner);
        }
        game.Frame();
        Assert.Silent(complaints);
    }

    [Fact]
    public void Hero_aims_at_its_target_and_matches_its_shooting_interval()
    {
        var archer = Take<UnitView>("unit_archer");
        var look = archer.CurrentVisualization!;
        var bow = look.Transform.Find("Fig/Turn")!;
        // The downward side of the direction points at the target: here up to the left.
        archer.RotationTransform.LocalEuler = new(0, 0, 250);
        game.Frame();
        Assert.Equal((-1, 20), (look.Transform.LocalScale.X, MathF.Round(bow.LocalEuler.Z)));

        archer.SetShootInterval(0.2f);
        Assert.Equal(0.35f / 0.2f * 0.95f, look.ItemAnimationContainer.SpeedMultiplier, 4);
        archer.SetShootInterval(5);
        Assert.Equal(1, look.ItemAnimationContainer.SpeedMultiplier);

        look.ItemAnimationContainer.Play();
        game.Frame();
        Assert.Equal("Shoot", archer.CurrentAnimator!.CurrentState!.Name);
        game.Step(0.5f);
        Assert.Equal("Idle", archer.CurrentAnimator.CurrentState!.Name);
    }

    [Theory]
    [InlineData(0.12f)]
    [InlineData(0.2f)]
    [InlineData(0.34f)]
    [InlineData(0.5f)]
    public void Every_shot_is_shown_however_fast_the_hero_shoots(float interval)
    {
        const int Shots = 10;

        var archer = Take<UnitView>("unit_archer");
        var aim = archer.CurrentVisualization!.Transform.Find("Fig/Turn/Aim")!;
        archer.SetShootInterval(interval);
        game.Frame();
        int recoils = 0;
        for (int shot = 0; shot < Shots; shot++)
        {
            archer.CurrentItemAnimationContainer!.Play();
            Animations.Play(archer.CurrentAnimator, Animations.UnitAnimations.Shoot);
            float before = aim.LocalPosition.X;
            bool hasRecoiled = false;
            for (float time = 0; time < interval; time += 0.01f)
            {
                game.Frame(0.01f);
                hasRecoiled |= aim.LocalPosition.X < before - 0.02f;
            }
            recoils += hasRecoiled ? 1 : 0;
        }
        Assert.Equal(Shots, recoils);
    }

    [Fact]
    public void Material_set_during_a_flash_applies_after_it()
    {
        var archer = Take<UnitView>("unit_archer");
        var look = archer.CurrentVisualization!;
        var grey = Shaders.Shared("MC/UI/DesaturateUI");
        look.Flash(true);
        archer.SetSpriteMaterial(grey);
        Assert.All(look.Renderers, part => Assert.NotSame(grey, part.SharedMaterial));
        look.Flash(false);
        Assert.All(look.Renderers, part => Assert.Same(grey, part.SharedMaterial));
    }

    [Fact]
    public void New_animation_interrupts_the_current_one_immediately()
    {
        for (int frames = 1; frames < 8; frames++)
        {
            var (rat, archer) = (Take<MonsterView>("monster_ratRegular").CurrentAnimator!, Take<UnitView>("unit_archer").CurrentAnimator!);
            Animations.Play(rat, Animations.MonsterAnimations.Hit);
            Animations.Play(archer, Animations.UnitAnimations.Shoot);
            for (int i = 0; i < frames; i++) game.Frame(1 / 30f);
            Animations.Play(rat, Animations.MonsterAnimations.Die);
            Animations.Play(archer, Animations.UnitAnimations.Merge);
            game.Frame(1 / 30f);
            Assert.Equal((frames, "Die", "Merge"), (frames, rat.CurrentState!.Name, archer.CurrentState!.Name));
        }
    }

    [Fact]
    public void Monster_flinches_when_hit_and_is_intact_when_reused_after_dying()
    {
        var rat = Take<MonsterView>("monster_ratRegular");
        rat.TargetItem.TargetId = new(100, 1);
        rat.ItemAnimationContainer.Play();
        var shot = Take<ProjectileView>("unit_archer_projectile");
        shot.ItemAnimationContainer.TargetId = new(100, 1);
        shot.ItemAnimationContainer.Play();
        game.Step(3);
        Assert.True(rat.ItemAnimationContainer.IsPlaying && shot.ItemAnimationContainer.IsPlaying);

        var flight = shot.CurrentItemAnimationContainer!.Animation;
        flight.GetFirst<If>()!.IsTrue = true;
        flight.GetFirst<Manual>()!.SetFinished();
        game.Step(0.05f);
        Assert.Equal("Hit", rat.CurrentAnimator!.CurrentState!.Name);

        rat.CurrentItemAnimationContainer!.Animation.GetFirst<Manual>()!.SetFinished();
        game.Step(1);
        Assert.True(rat.ItemAnimationContainer.IsPooled && shot.ItemAnimationContainer.IsPooled);
        Assert.Same(rat, Take<MonsterView>("monster_ratRegular"));
        Assert.Equal(Vector3.One, rat.CurrentVisualization!.Transform.Find("Fig")!.LocalScale with { Y = 1 });
        Assert.Silent(complaints);
    }
}
