using System.Numerics;
using Quorvel.Engine;
using Quorvel.Tests.ItemAnimation;
using Quorvel.VisualEffects;

namespace Quorvel.Tests.VisualEffects;

public sealed class VisualEffectTests : MainScene
{
    static VisualEffectService Service => Resolve<VisualEffectService>();

    static VisualEffectDefinition Dust(float duration, bool loop = false, bool reparent = false) =>
        new() { EffectTemplates = [new("CastleRebuiltDust")], Duration = duration, Loop = loop, Reparent = reparent };

    static VisualEffectSpawnParameters At(float x) => new(null, null, new(x, 0, 0), default);

    static List<VisualEffectView> Seen
    {
        get
        {
            List<VisualEffectView> all = [];
            Components.All(all);
            return all;
        }
    }

    [Fact]
    public void Effect_lasts_for_its_duration_and_is_reused()
    {
        List<string> told = [];
        var dust = Dust(duration: 0.5f);
        void Spawn(float x) => Game.Do(() => Service.SpawnVisualEffect(dust, At(x), _ => told.Add("start"), _ => told.Add("end")));

        Spawn(3);
        Game.Step(0.3f);
        var first = Assert.Single(Seen);
        Assert.Equal(3, first.Transform.Position.X);
        Game.Step(0.4f);
        Assert.Empty(Seen);
        Spawn(4);
        Game.Step(0.2f);
        Assert.Same(first, Assert.Single(Seen));
        Assert.Equal(4, first.Transform.Position.X);
        Assert.Equal(["start", "end", "start"], told);
    }

    [Fact]
    public void Loop_is_not_started_twice_and_plays_until_stopped()
    {
        var dust = Dust(duration: 0.5f, loop: true);
        // The second time, the effect comes from the pool.
        for (int i = 0; i < 2; i++)
        {
            Game.Do(() =>
            {
                Service.SpawnVisualEffect(dust, At(0));
                Service.SpawnVisualEffect(dust, At(0));
            });
            Game.Do(() => Service.SpawnVisualEffect(dust, At(0)));
            Game.Step(3);
            Assert.Single(Seen);
            Game.Do(Service.StopAllVisualEffects);
            Game.Step(0.3f);
            Assert.Single(Seen);
            Game.Step(0.5f);
            Assert.Empty(Seen);
        }
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 1)]
    public void Effect_stopped_before_its_first_frame_plays_unless_it_loops(bool loop, int expected)
    {
        var dust = Dust(duration: 5, loop);
        Game.Do(() =>
        {
            Service.SpawnVisualEffect(dust, At(0));
            Service.StopAllVisualEffects();
        });
        Game.Step(1);
        Assert.Equal(expected, Seen.Count);
    }

    [Fact]
    public void Effect_is_reused_if_its_trigger_is_destroyed_before_it_starts()
    {
        var trigger = new SceneObject("Trigger").Add<VisualEffectTrigger>();
        Game.Do(() =>
        {
            Service.SpawnVisualEffect(Dust(duration: 0.5f, reparent: true), new(trigger, trigger.Transform, default, default));
            Service.DestroyVisualEffect(trigger);
        });
        Game.Step(0.3f);
        Game.Do(() => Service.SpawnVisualEffect(Dust(duration: 0.5f), At(0)));
        Game.Step(0.3f);
        List<VisualEffectView> all = [];
        Components.All(all, inactive: true);
        Assert.Equal(Seen, all);
    }

    [Fact]
    public void Loop_that_failed_to_load_is_loaded_again_on_request()
    {
        var missing = new VisualEffectDefinition { EffectTemplates = [new("NoSuchEffect")], Loop = true };
        for (int i = 1; i <= 2; i++)
        {
            Game.Do(() => Service.SpawnVisualEffect(missing, At(0)));
            Game.Step(0.2f);
            Assert.Equal(i, Game.Errors.Count(error => error.Contains("Could not instantiate")));
        }
    }

    [Theory]
    [InlineData(true, 0.4f)]
    [InlineData(false, -1)]
    public void Curves_run_at_their_own_speed(bool loop, float progress)
    {
        var mapping = new CurveMapping { Loop = loop, Speed = 2, Curves = [new(CurveKind.Linear, (0, 0), (1, 1))] };
        mapping.SetInitialState();
        for (int i = 0; i < 7 && mapping.IsPlaying; i++)
            mapping.UpdateCurve(0.1f);
        Assert.Equal(progress, mapping.Progress, 0.001f);
    }

    [Fact]
    public void Clearing_an_effect_as_it_starts_does_not_affect_others()
    {
        var unwanted = Dust(duration: 0);
        Game.Do(() => Service.SpawnVisualEffect(unwanted, At(0), _ => Service.ClearVisualEffect(unwanted.EffectTemplates[0])));
        Game.Do(() => Service.SpawnVisualEffect(Dust(duration: 0.5f), At(1)));
        Game.Step(0.3f);
        Assert.Equal(1, Assert.Single(Seen).Transform.Position.X);
        Game.Step(0.4f);
        Assert.Empty(Seen);
    }
}

public sealed class EffectPartTests
{
    [Theory]
    [InlineData("", 0.5f)]
    [InlineData("visualEffectStarted='#helper.CopyBaseValues'", 1)]
    public void Curves_animate_an_effect_from_its_first_use_and_restore_it_afterwards(string onStart, float scaleHalfway)
    {
        using var stage = new AnimationStage(("Bubble", $"""
            <Object name="Bubble" id="bubble" scale="2,2,1" active="false">
              <SceneEffectView {onStart}/>
              <VisualEffectMeshAnimHelper id="helper"><startCurves><item animatedObject="#bubble" curveUsage="Scale" curves="Linear Linear Linear"/></startCurves></VisualEffectMeshAnimHelper>
            </Object>
            """));
        var usualScale = new Vector3(2, 2, 1);
        var calledOff = Make(stage);
        stage.Game.Do(calledOff.Clear);
        Assert.Equal(usualScale, calledOff.Transform.LocalScale);

        var bubble = Make(stage);
        for (int i = 0; i < 2; i++)
        {
            stage.Game.Do(() =>
            {
                bubble.Owner.SetActive(true);
                bubble.Restart(new() { Duration = 1 }, null);
            });
            stage.Game.Step(0.5f);
            Assert.Equal(scaleHalfway, bubble.Transform.LocalScale.X, 0.1f);
            stage.Game.Do(() =>
            {
                bubble.Clear();
                bubble.Owner.SetActive(false);
            });
            Assert.Equal(usualScale, bubble.Transform.LocalScale);
        }
    }

    [Fact]
    public void Reused_effect_fits_only_its_new_target()
    {
        using var stage = new AnimationStage(("Bubble", """
            <Object name="Bubble"><SceneEffectView visualEffectStarted="#helper.OnVfxStarted"/> <VisualEffectBuildingHelper id="helper"/></Object>
            """));
        var bubble = Make(stage);
        foreach (float x in (float[])[0, 8])
        {
            var house = new SceneObject("House").Add<SpriteRenderer>().Transform;
            house.Position = new(x, 0, 0);
            stage.Game.Do(() => bubble.Restart(new(), new(null, house, default, default)));
            Assert.Equal(x, bubble.Transform.Position.X);
        }
    }

    [Theory]
    [InlineData(0.005f, "")]
    [InlineData(0.5f, "Sparks")]
    [InlineData(0.995f, "Full")]
    public void Sparks_follow_the_fill_of_a_bar(float fill, string seen)
    {
        using var stage = new AnimationStage(("Bubble", """
            <Object name="Bubble" size="100,10"><SceneEffectView/>
              <VFX_UiAddBarFillEffect sourceObject="#bar" objectToSet="#sparks" objectToActivate="#full" setPosition="true" positionRangeX="-50,50"/>
              <Object name="Bar" id="bar" size="100,10"><Slider/></Object>
              <Object name="Sparks" id="sparks" size="10,10"/> <Object name="Full" id="full"/>
            </Object>
            """));
        var bar = Make(stage);
        stage.Game.Do(() => bar.Find<Slider>()!.Value = fill);
        stage.Game.Step(0.1f);
        Assert.Equal(seen, string.Join(' ', SeenOf(bar).Except(["Bar"])));
        Assert.Equal(fill * 100 - 50, bar.Transform.GetChild(1).LocalPosition.X, 0.01f);
    }

    [Fact]
    public void Effect_parts_follow_others_and_are_swapped_when_the_particles_end()
    {
        using var stage = new AnimationStage(("Bubble", """
            <Object name="Bubble"><SceneEffectView/>
              <ParticleSystem id="particles" duration="1" loop="false"/> <LineRenderer points="0,0,0 0,0,0"/>
              <VFX_OnOffOverPsDuration ps="#particles" offObject="#before" onObject="#after"/>
              <VFX_LineController positionObjects="#before #after #far" offset="0,1,0"/> <VFX_LinkTransform source="#far" target="#after"/>
              <Object name="Before" id="before" pos="2,0"/> <Object name="After" id="after"/> <Object name="Far" id="far" pos="7,0"/>
            </Object>
            """));
        var effect = Make(stage);
        stage.Game.Step(0.5f);
        Assert.Equal(["Before", "Far"], SeenOf(effect));
        stage.Game.Step(1);
        Assert.Equal(["After", "Far"], SeenOf(effect));
        var line = effect.Get<LineRenderer>()!;
        Assert.Equal([new(2, 1, 0), new(7, 1, 0)], [line.GetPoint(0), line.GetPoint(1)]);
    }

    static List<string> SeenOf(Component effect)
    {
        List<string> seen = [];
        foreach (var part in effect.Transform.Children)
            if (part.Owner.ActiveSelf)
                seen.Add(part.Owner.Name);
        return seen;
    }

    static VisualEffectView Make(AnimationStage stage)
    {
        VisualEffectView made = null!;
        stage.Game.Do(() => made = Packaged.Load<SceneObject>("Bubble")!.Clone().Get<VisualEffectView>()!);
        return made;
    }
}
