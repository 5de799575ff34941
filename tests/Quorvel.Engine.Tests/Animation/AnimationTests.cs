namespace Quorvel.Engine.Tests;

public sealed class AnimationTests : IDisposable
{
    readonly AssetFolder folder = new(
        ("animation/cook_clips.xml", """
            <ClipSet>
              <Clip name="idle" length="1" loop="true"> <Track path="Head" member="pos.y" relative="true" keys="linear 0:0 1:1"/> <Event at="0" call="Note" arg="step"/> </Clip>
              <Clip name="shoot">
                <Track path="Arm" member="rot" keys="linear 0:0 0.5:90"/> <Track path="Arm" member="FingerCounter.fingers" keys="step 0:5"/>
                <Event at="0.5" call="Note" arg="bang"/>
              </Clip>
            </ClipSet>
            """),
        ("animation/Common.xml", """<ClipSet><Clip name="die" length="1"><Track member="scale" keys="linear 0:1 1:0"/></Clip></ClipSet>"""),
        ("animation/CookAnimator.xml", """
            <AnimatorController defaultClips="@Common">
              <Int name="AnimationState"/> <Float name="ShootSpeed" value="1"/> <Trigger name="Die"/>
              <State name="Idle" clip="idle"/>
              <State name="Shoot" clip="shoot" speed="ShootSpeed"> <NoteState/> <Go to="Idle" atEnd="true"/> </State>
              <State name="Dead" clip="die"/>
              <Any to="Shoot" when="AnimationState = 10" blend="0.2"/> <Any to="Dead" when="Die and AnimationState != 10"/>
            </AnimatorController>
            """),
        ("cook.xml", """
            <Template><Object name="cook"> <Animator controller="@CookAnimator" clips="@cook_clips"/> <Notes/>
              <Object name="Head" pos="0,2"/> <Object name="Arm"><FingerCounter fingers="4"/></Object> </Object></Template>
            """),
        ("popup.xml",
            """<Template><Object name="popup" size="10,10"> <CanvasGroup/> <Notes/> <ClipPlayer clips="@popup_in @popup_out" playAutomatically="false"/> </Object></Template>"""),
        ("popup_in.xml", """
            <Clip length="0.5">
              <Track member="alpha" keys="linear 0:0 0.5:1"/><Track path="Nobody" member="alpha" keys="0:0"/><Event at="0.5" call="Note" arg="open"/>
            </Clip>
            """),
        ("popup_out.xml", """<Clip length="0.5"><Track member="alpha" keys="linear 0:1 0.5:0"/></Clip>"""),
        ("wheel.xml", """<Template><Object name="wheel"> <Notes/> <TimelinePlayer timeline="@spin"/> <Object name="Reel" pos="5,0"><Notes/></Object> <Object name="Glow"/> </Object></Template>"""),
        ("spin.xml", """
            <Timeline duration="4">
              <Clip at="1" target="Reel"><clip length="2"><Track member="pos.x" keys="linear 0:0 2:2"/><Event at="0" call="Note" arg="roll"/></clip></Clip>
              <Active target="Glow" from="1" to="2"/> <Signal at="0.5" call="Note" arg="signal"/>
              <HoldMarker at="1" name="first"/> <HoldMarker at="1" name="second"/>
              <Marker at="2" type="HoldMarker" name="late" flags="Retroactive"/> <HoldMarker at="2.5" name="skipped"/>
            </Timeline>
            """),
        ("shine.xml", """<Timeline><Clip target="Glow"><clip><Track member="scale" keys="linear 0:0 2:2"/></clip></Clip></Timeline>"""));
    readonly HeadlessHost game;

    public AnimationTests() => game = folder.Start();

    public void Dispose()
    {
        Assert.Silent(game.Errors);
        game.Dispose();
        folder.Dispose();
    }

    SceneObject Make(string template) => game.Load<SceneObject>(template).Result!.Clone();

    [Fact]
    public void An_animator_follows_its_parameters_and_is_reset_when_reactivated()
    {
        var cook = Make("cook");
        var (animator, notes) = (cook.Get<Animator>()!, cook.Get<Notes>()!);
        var (head, arm) = (cook.Transform.Find("Head")!, cook.Transform.Find("Arm")!);
        game.Frame(0.25f);
        game.Frame(0.25f);
        Assert.Equal(("Idle", 2.5f), (animator.CurrentState!.Name, head.LocalPosition.Y));
        Assert.Null(animator.NextClip);
        Assert.Equal(["step"], notes.Take());

        // The change takes 0.2 s. Meanwhile the head returns to its rest position, and the arm, slightly below 0°, doesn't take the long way round.
        arm.LocalEuler = new(0, 0, -2);
        animator.SetInteger("AnimationState", 10);
        game.Frame(0.1f);
        Assert.Equal("shoot", animator.NextClip!.Name);
        Assert.True(animator.CurrentState!.IsNamed("Base.Shoot"));
        animator.SetInteger("AnimationState", 0);
        game.Frame(0.1f);
        Assert.Equal(2.3f, head.LocalPosition.Y, 4);
        Assert.Equal(8, arm.LocalEuler.Z, 3);
        game.Frame(0.15f);
        Assert.Equal((2, 5), (head.LocalPosition.Y, arm.Get<FingerCounter>()!.Fingers));
        Assert.Null(animator.NextClip);
        Assert.Equal(["enter Shoot"], notes.Take());

        // At double speed the clip reaches its end, whose event comes before the change of state.
        animator.SetFloat("ShootSpeed", 2);
        game.Frame(0.125f);
        Assert.Equal(["bang", "exit Shoot"], notes.Take());
        Assert.Equal((0, 4), (arm.LocalEuler.Z, arm.Get<FingerCounter>()!.Fingers));

        // A trigger stays set until the rest of its condition holds. The clip comes from the common set.
        animator.SetInteger("AnimationState", 10);
        animator.SetTrigger("Die");
        game.Frame(0.25f);
        Assert.Equal("Shoot", animator.CurrentState!.Name);
        animator.SetInteger("AnimationState", 0);
        game.Frame(0.05f);
        game.Frame(0.5f);
        Assert.Equal(("Dead", 0.5f, false), (animator.CurrentState!.Name, cook.Transform.LocalScale.X, animator.GetBool("Die")));

        // Disabling the animator keeps everything; deactivating its object doesn't.
        animator.Enabled = false;
        game.Frame(1);
        animator.Enabled = true;
        Assert.Equal(("Dead", 2), (animator.CurrentState.Name, animator.GetFloat("ShootSpeed")));
        cook.SetActive(false);
        cook.SetActive(true);
        Assert.Equal(("Idle", 1, 1), (animator.CurrentState.Name, animator.GetFloat("ShootSpeed"), cook.Transform.LocalScale.X));
    }

    [Fact]
    public void A_clip_player_plays_by_name_and_keeps_the_last_pose()
    {
        var popup = Make("popup");
        var (player, group) = (popup.Get<ClipPlayer>()!, popup.Get<CanvasGroup>()!);
        Assert.False(player.Play("popup_up"));
        player.Play();
        Assert.Equal(0, group.Alpha);
        game.Frame(0.25f);
        Assert.Equal((0.5f, true, false), (group.Alpha, player.IsPlaying("popup_in"), player.IsPlaying("popup_out")));
        game.Frame(1);
        Assert.Equal((1, false), (group.Alpha, player.IsPlaying()));
        Assert.Equal(["open"], popup.Get<Notes>()!.Take());

        var state = player["popup_out"]!;
        (state.Enabled, state.NormalizedTime) = (true, 0.5f);
        player.Sample();
        Assert.Equal(0.5f, group.Alpha);
    }

    [Fact]
    public void A_timeline_held_at_a_marker_continues_without_repeating_it()
    {
        var wheel = Make("wheel");
        var (player, notes) = (wheel.Get<TimelinePlayer>()!, wheel.Get<Notes>()!);
        player.Stopped += _ => notes.Note("stopped");
        notes.HoldsAt = "first";
        player.Play();
        Assert.False(wheel.Transform.Find("Glow")!.Owner.ActiveSelf);
        game.Frame();
        for (int i = 0; i < 3; i++) game.Frame(1.2f);
        Assert.Equal(["signal", "first"], notes.Take());
        Assert.Equal((1, true), (player.Time, wheel.Transform.Find("Glow")!.Owner.ActiveSelf));
        player.Speed = 1;
        game.Frame(0.5f);
        Assert.Equal(["second"], notes.Take());
        Assert.Equal(0.5f, wheel.Transform.Find("Reel")!.LocalPosition.X);
        Assert.Equal(["roll"], wheel.Transform.Find("Reel")!.Get<Notes>()!.Take());

        player.Time = 3.5f;
        player.Evaluate();
        Assert.Equal(["late"], notes.Take());
        Assert.Equal(2, wheel.Transform.Find("Reel")!.LocalPosition.X);
        game.Frame(1);
        Assert.Equal(["stopped"], notes.Take());
        Assert.Equal((4, false), (player.Time, player.IsPlaying));

        // When it starts over, clips that are yet to come don't show.
        player.Play();
        Assert.Equal(5, wheel.Transform.Find("Reel")!.LocalPosition.X);
        player.Stop();

        // Another timeline starts from its beginning, with its own targets.
        player.Timeline = game.Load<Timeline>("shine").Result;
        player.Play();
        game.Frame(0);
        game.Frame(0.5f);
        Assert.Equal(0.5f, wheel.Transform.Find("Glow")!.LocalScale.X);
    }

    [Fact]
    public void Animating_idle_figures_allocates_nothing()
    {
        var cook = game.Load<SceneObject>("cook").Result!;
        for (int i = 0; i < 300; i++) cook.Clone();
        game.Step(0.5f);
        Assert.Equal(0, Memory.TakenBy(static () =>
        {
            for (int i = 0; i < 10; i++) AnimationSystem.Step(0.03f);
        }));
    }
}

sealed class Notes : Component, ITimelineReceiver
{
    readonly List<string> notes = [];
    internal string HoldsAt = "";

    [AuthoredAction] internal void Note(string text) => notes.Add(text);

    internal string[] Take()
    {
        string[] taken = [.. notes];
        notes.Clear();
        return taken;
    }

    void ITimelineReceiver.OnNotify(TimelinePlayer origin, TimelineMarker marker, object? context)
    {
        if (marker is not HoldMarker hold) return;
        notes.Add(hold.Name);
        if (hold.Name == HoldsAt) origin.Speed = 0;
    }
}

sealed class HoldMarker : TimelineMarker
{
    [Authored] internal string Name { get; private set; } = "";
}

sealed class FingerCounter : Component
{
    [Authored] internal int Fingers { get; private set; }
}

sealed class NoteState : AnimatorBehaviour
{
    public override void OnEnter(Animator animator, AnimatorState state) => animator.Get<Notes>()!.Note($"enter {state.Name}");
    public override void OnExit(Animator animator, AnimatorState state) => animator.Get<Notes>()!.Note($"exit {state.Name}");
}
